// A list of items in a family of thumbnails.
#pragma once

#include <span>
#include <vector>

#include "ui/nodes.h"
#include "ui/widgets/thumb_basic_wdgt.h"

// Shows as many items as there are thumbnails, and hides the places that are left over, so that a stack closes up.
inline void ShowItems(const std::vector<Ref<ThumbBasicWdgt>>& thumbs, std::span<const ItemInfo> items,
                      ItemLook look = {}) {
    for (size_t i = 0; i < thumbs.size(); ++i) {
        SetShown(thumbs[i]->GetNode().Parent(), i < items.size());
        if (i < items.size()) thumbs[i]->UpdateViewForItem(items[i], look);
    }
}
