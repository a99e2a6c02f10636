// The sources that are stored as they are written: texts and data records.
#include "base/json.h"
#include "content/packer/pack_step.h"
#include "platform/content/text_asset.h"

namespace {

void PackText(const Source& source, PackOutput& output) {
    output.Add(source.name, TextAsset::KIND, source.bytes);
}

void PackRecord(const Source& source, PackOutput& output) {
    if (std::string why; !Json::Parse(source.bytes, &why)) throw ContentError(why);
    output.Add(source.name, RecordAsset::KIND, source.bytes);
}

const PackStep TEXTS(".txt", PackText);
const PackStep STYLE_SHEETS(".css", PackText);
const PackStep BYTES(".bytes", PackText);
const PackStep RECORDS(".record", PackRecord);

}  // namespace
