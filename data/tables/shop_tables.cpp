#include "data/tables/shop_tables.h"

#include "base/text.h"

namespace GameData {

void JoDiaShopCashRow::Complete(const Cells&) {
    m_b_is_levelup_package = m_type == ProductType::PACKAGE_LEVEL;
}

std::string JoDiaShopCashRow::GetFullCost(std::string_view currency_code, std::string_view android_price,
                                          std::string_view /*ios_price*/) {
    return Text::Fill("{0} {1}", ConvertCurrecycodeToSymbol(currency_code), android_price);
}

std::string JoDiaShopCashRow::ConvertCurrecycodeToSymbol(std::string_view currency_code) {
    return currency_code == "KRW" ? "\\" : "$";
}

}  // namespace GameData
