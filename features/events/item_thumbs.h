// A list of items in a family of thumbnails.
#pragma once

#include <span>
#include <vector>

#include "ui/nodes.h"
#include "ui/widgets/thumb_basic_wdgt.h"

// Shows as many items as there are thumbnails, and hides those that are left over.
inline void ShowItems(const std::vector<Ref<ThumbBasicWdgt>>& thumbs, std::span<const ItemInfo> items, ItemLook look = {}) {
    ShowFirst(thumbs, std::ssize(items));
    for (size_t i = 0; i < std::min(thumbs.size(), items.size()); ++i) thumbs[i]->UpdateViewForItem(items[i], look);
}
