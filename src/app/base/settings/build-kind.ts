/** Whether this build is one for participants: it prints nothing and holds no developer's pages. */
export const productionBuild = true;
