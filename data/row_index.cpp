#include "data/row_index.h"

#include <bit>
#include <functional>

namespace GameData {

namespace {

constexpr uint32_t NO_ROW = UINT32_MAX;

}  // namespace

// A counting sort by bucket: it keeps table order within each bucket and leaves the buckets side by side.
RowIndex::RowIndex(size_t field, size_t row_count, const std::vector<Entry>& entries)
    : m_field(field), m_row_count(row_count), m_bucket_starts(std::bit_ceil(entries.size()) + 1) {
    const size_t bucket_count = m_bucket_starts.size() - 1;

    // A row whose entries share a bucket is listed there once.
    std::vector<Entry> distinct;
    distinct.reserve(entries.size());
    std::vector<uint32_t> last_rows(bucket_count, NO_ROW);
    for (const Entry& entry : entries) {
        const size_t bucket = BucketOf(entry.hash);
        if (last_rows[bucket] == entry.row) continue;
        last_rows[bucket] = entry.row;
        distinct.push_back(entry);
        ++m_bucket_starts[bucket];
    }

    for (size_t bucket = 1; bucket <= bucket_count; ++bucket) m_bucket_starts[bucket] += m_bucket_starts[bucket - 1];
    m_rows.resize(distinct.size());
    for (auto entry = distinct.rbegin(); entry != distinct.rend(); ++entry) {
        m_rows[--m_bucket_starts[BucketOf(entry->hash)]] = entry->row;
    }
}

// Ids come in regular steps of 1, 10 or 1000; the product spreads them, and its upper half is the well-mixed one.
uint64_t RowIndex::Hash(int64_t key) {
    return static_cast<uint64_t>(key) * 0x9E3779B97F4A7C15 >> 32;
}

uint64_t RowIndex::Hash(std::string_view key) {
    return std::hash<std::string_view>()(key);
}

std::span<const uint32_t> RowIndex::Find(uint64_t hash) const {
    const size_t bucket = BucketOf(hash);
    return {m_rows.data() + m_bucket_starts[bucket], m_rows.data() + m_bucket_starts[bucket + 1]};
}

}  // namespace GameData
