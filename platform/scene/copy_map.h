// The bookkeeping of a deep copy.
#pragma once

#include <cstdint>
#include <unordered_map>

#include "platform/scene/object.h"

// Which object of a copied tree became which. References are put through it, so that they point into the copy.
class CopyMap {
public:
    void Add(const Object& source, const Object& copy) { m_copies.emplace(&source, copy.Id()); }
    // The id of an object's copy, or its own id when it stands outside the tree.
    ObjectId Follow(ObjectId id) const {
        const auto found = m_copies.find(Object::WithId(id));
        return found == m_copies.end() ? id : found->second;
    }

private:
    std::unordered_map<const Object*, ObjectId> m_copies;
};
