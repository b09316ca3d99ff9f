/** Letters that keep their shape when accents are taken off: strokes, hooks, small capitals, turned ones, ligatures. */
const LETTERS = `
  A:ȺⱯᴀ B:ɃƁƂʙᴃ C:ȻƇꜾᴄ D:ĐƉƊƋǅǲᴅꝹ E:ƎƐɆᴇⱻ F:ƑꝻꜰ G:ǤƓᵹꝽꝾɢʛ H:ĦⱧʜ I:Ɨɪᵻ J:Ɉᴊ K:ƘⱩꝀꝂꝄᴋ L:ŁĿȽⱠⱢꝆꝈꞀǈʟᴌ M:ƜⱮᴍ
  N:ƝȠǋɴᴎ O:ØƆƟꝊꝌᴏᴐ P:ƤⱣꝐꝒꝔᴘ Q:ɊꝖꝘ R:ɌⱤƦꝚꞂʀʁᴙᴚꝶ S:ⱾꞄꜱ T:ŦƬƮȾꞆᴛ U:Ʉᴜᵾ V:ƲɅꝞỼᴠ W:Ⱳᴡ Y:ƳɎỾʏ Z:ƵȤⱫⱿᴢ a:ɐⱥᶏẚₐ
  b:ƀɓƃᵬᶀ c:ȼƈɕꜿↄ d:đɖɗƌȡᵭᶁᶑꝺꝱ e:ɇɘǝɛɜɝɞʚᴈᶒᶓᶔⱸₑ f:ƒᵮᶂꝼ g:ǥɠɡᵷᶃꝿ h:ħⱨɥɦɧʮʯ i:ıɨᴉᵢᶖ j:ȷɉʝɟʄⱼ k:ƙⱪꝁꝃꝅʞᶄ
  l:łŀƚⱡɫɬɭȴꝇꝉꞁᶅꝲ m:ɱɯɰᴟᵯᶆꝳ n:ɲɳƞȵᵰᶇꝴ o:øɔɵⱺꝋꝍᴑᴒᴓᴖᴗₒ p:ƥᵱᵽᶈꝑꝓꝕ q:ɋʠꝗꝙ r:ɍɹɺɻɼɽɾɿⱹᵣᵲᵳᶉꝛꝵꞃ s:ſȿʂᵴᶊẜẝꞅ
  t:ŧƭʈƫȶⱦʇᵵꝷꞇ u:ʉᴝᴞᵤᶙ v:ʋʌⱱⱴᵥᶌꝟỽ w:ⱳʍ x:ᶍₓ y:ƴɏʎỿ z:ƶȥⱬɀʐʑᵶᶎ AA:Ꜳ AE:Æᴁ AO:Ꜵ AU:Ꜷ AV:ꜸꜺ AY:Ꜽ DZ:ǄǱ HV:Ƕ
  IJ:Ĳ LJ:Ǉ LL:Ỻ NJ:Ǌ OE:Œɶ OI:Ƣ OO:Ꝏ OU:Ȣᴕ VY:Ꝡ aa:ꜳ ae:æᴂ ao:ꜵ au:ꜷ av:ꜹꜻ ay:ꜽ db:ȸ dz:ǆǳ ff:ﬀ ffi:ﬃ
  ffl:ﬄ fi:ﬁ fl:ﬂ hv:ƕ ij:ĳ lj:ǉ ll:ỻ nj:ǌ oe:œᴔ oi:ƣ oo:ꝏ ou:ȣ qp:ȹ st:ﬆ th:ᵺ ue:ᵫ um:ꝸ vy:ꝡ
`;

const plainLetters = new Map(
  LETTERS.trim()
    .split(/\s+/)
    .map((entry) => entry.split(':'))
    .flatMap(([plain, characters]) => Array.from(characters, (character) => [character, plain])),
);

/** Accented Latin letters of the blocks that hold them; marks of other scripts are part of the letter. */
const ACCENTED = /[\u00c0-\u024f\u1e00-\u1eff]/;

/** The text with plain letters, so that a search need not hit the accents. */
export function Latinise(text: string): string;
export function Latinise(text: string | null | undefined): string | null;
export function Latinise(text: string | null | undefined): string | null {
  return text?.replace(/[\u0080-\uffff]/g, plainLetter) ?? null;
}

function plainLetter(character: string): string {
  const base = ACCENTED.test(character) ? character.normalize('NFD')[0] : character;
  return plainLetters.get(base) ?? (/[a-z]/i.test(base) ? base : character);
}
