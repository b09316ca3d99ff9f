/*
 * Holds the list of capabilities from the boot answer and answers questions about it by name. The
 * selectors return functions, because the name is known only to the caller; isCapabilityEnabled
 * builds on the lookup of getCapability. A new boot answer replaces the list as a whole.
 */
import { Injectable } from '@angular/core';
import { Action, Selector, State, StateContext } from '@ngxs/store';
import { CapabilitiesSetBootCapabilities, Capability } from './capabilities.actions';

export interface CapabilitiesStateModel {
  capabilities: Capability[];
}

export const CAPABILITY_VALUE_NONE = 'NONE';
export const CAPABILITY_VALUE_FALSE = 'FALSE';

/** The feature switches of the signed-in participant. */
@State<CapabilitiesStateModel>({ name: 'capabilities', defaults: { capabilities: [] } })
@Injectable()
export class CapabilitiesState {
  @Selector()
  static getState(state: CapabilitiesStateModel): CapabilitiesStateModel {
    return state;
  }

  @Selector()
  static getCapability({ capabilities }: CapabilitiesStateModel): (name: string) => Capability | undefined {
    // The first entry wins when a name occurs twice, and the name must match in upper and lower
    // case.
    return (name) => capabilities.find((capability) => capability.name === name);
  }

  /** A capability is on unless it is missing, has no value or says so: an empty text is on. */
  @Selector([CapabilitiesState.getCapability])
  static isCapabilityEnabled(getCapability: (name: string) => Capability | undefined): (name: string) => boolean {
    return (name) => {
      // Only null and undefined become NONE here; an empty text stays as it is and counts as on.
      const value = getCapability(name)?.value ?? CAPABILITY_VALUE_NONE;
      // The conversion to text lets the boolean false and the text 'False' both end as FALSE,
      // which is off. The number 0 becomes '0' and is on.
      return ![CAPABILITY_VALUE_NONE, CAPABILITY_VALUE_FALSE].includes(String(value).toUpperCase());
    };
  }

  @Action(CapabilitiesSetBootCapabilities)
  setBootCapabilities(
    context: StateContext<CapabilitiesStateModel>,
    { payload }: CapabilitiesSetBootCapabilities,
  ): void {
    context.setState({ capabilities: payload ?? [] });
  }
}
