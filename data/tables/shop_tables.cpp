#include "data/tables/shop_tables.h"

#include "base/text.h"

namespace GameData {

void JoDiaShopCashRow::Complete(const Cells&) {
    m_b_is_levelup_package = m_type == ProductType::PACKAGE_LEVEL;
}

}  // namespace GameData
