// What the other rooms may ask of the shops.
#pragma once

#include <cstdint>

namespace GameData {
enum class ShopType : int32_t;
}
enum class LimitShopType : int32_t;

namespace Shop {

// Each opens its screen on that tab.
void Open(GameData::ShopType type);
void OpenLimited(LimitShopType type);
// Lays the shop over a screen that is to go on waiting below it.
void OpenOver(GameData::ShopType type);

}  // namespace Shop
