/*
 * Registers both byte assets and keeps what Read gets unparsed, so a record is parsed at each
 * Value call.
 */
#include "platform/content/text_asset.h"

REGISTER_ASSET(TextAsset);
REGISTER_ASSET(RecordAsset);

void TextAsset::Read(std::string bytes, const Links&) {
    m_contents = std::move(bytes);
}
