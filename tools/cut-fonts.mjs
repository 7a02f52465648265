// Makes content/fonts: cuts the large fonts to the characters in everyday use. Needed only to change a font or the
// character set. In the project's folder:
//   npm install --no-save subset-font @expo-google-fonts/{nunito,m-plus-rounded-1c,noto-sans-sc,jua}
//   node tools/cut-fonts.mjs
import fs from 'node:fs';
import subset from 'subset-font';

/** All characters of a double-byte code page between two lead bytes. */
function codePage(name, firstLead, lastLead, firstTrail = 0x40) {
  const decoder = new TextDecoder(name);
  let text = '';
  for (let lead = firstLead; lead <= lastLead; lead++)
    for (let trail = firstTrail; trail <= 0xfe; trail++)
      text += decoder.decode(Uint8Array.of(lead, trail));
  return text.replaceAll('\ufffd', '').replace(/[\x00-\x7f]/g, '');
}

function range(first, last) {
  return String.fromCodePoint(...Array.from({ length: last - first + 1 }, (_, i) => first + i));
}

const punctuation = range(0x20, 0x7e) + range(0xa0, 0xff) + range(0x2010, 0x2044) + range(0x3000, 0x303f) + range(0xff01, 0xff9f);
const greekAndCyrillic = range(0x370, 0x3ff) + range(0x400, 0x52f);
const japanese = range(0x3040, 0x30ff) + codePage('shift_jis', 0x88, 0x98);
const chinese = codePage('gb2312', 0xb0, 0xd7, 0xa1) + codePage('big5', 0xa4, 0xc6);

async function cut(family, weight, file, characters) {
  const folder = `node_modules/@expo-google-fonts/${family}`;
  const source = fs.readFileSync(`${folder}/${weight}/${file}_${weight}.ttf`);
  fs.writeFileSync(`content/fonts/${file}-${weight.replace(/\d+/, '')}.ttf`,
    characters ? await subset(source, characters, { targetFormat: 'truetype' }) : source);
  fs.copyFileSync(`${folder}/LICENSE_FONT`, `content/fonts/${file}-OFL.txt`);
}

await cut('nunito', '900Black', 'Nunito');
await cut('nunito', '800ExtraBold', 'Nunito');
await cut('m-plus-rounded-1c', '800ExtraBold', 'MPLUSRounded1c', punctuation + greekAndCyrillic + japanese);
await cut('noto-sans-sc', '800ExtraBold', 'NotoSansSC', punctuation + chinese);
await cut('jua', '400Regular', 'Jua');
