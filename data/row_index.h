// The index behind a table's key.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

namespace GameData {

// Finds the rows that may have a key, in table order. It knows only hashes and positions, so whoever asks still
// compares the key, and a copy of a table has a sound index of its own.
class RowIndex {
public:
    // One row under one hash. A row that holds a list of entries stands under the key of each.
    struct Entry {
        uint64_t hash;
        uint32_t row;
    };

    // The entries come in table order. `field` is the key's offset in a row.
    RowIndex(size_t field, size_t row_count, const std::vector<Entry>& entries);

    static uint64_t Hash(int64_t key);
    static uint64_t Hash(std::string_view key);

    // Whether this is the index of that field, and no row was added or removed since it was built.
    bool Serves(size_t field, size_t row_count) const { return field == m_field && row_count == m_row_count; }

    // The positions of the rows that may have this hash, ascending, each once.
    std::span<const uint32_t> Find(uint64_t hash) const;

private:
    size_t BucketOf(uint64_t hash) const { return hash & (m_bucket_starts.size() - 2); }

    size_t m_field;
    size_t m_row_count;
    std::vector<uint32_t> m_bucket_starts;  // a power of two of buckets, and the end of the last
    std::vector<uint32_t> m_rows;
};

}  // namespace GameData
