#include "platform/content/text_asset.h"

void TextAsset::Read(std::string bytes, const Links&) {
    m_contents = std::move(bytes);
}
