// The stored form of a bundle. Numbers have 32 bits, least byte first; a text is its length and its bytes.
//
//     "TWBNDL1\n"   size of the index   its CRC-32
//     index:        for each asset its name, its kind, its size and its CRC-32
//     data:         the bytes of the assets, in the order of the index
#pragma once

#include <cstdint>
#include <iosfwd>
#include <span>
#include <string>
#include <vector>

namespace BundleFile {

// An asset on its way into a bundle.
struct Item {
    std::string name;
    std::string kind;
    std::string bytes;
};

// Where an asset lies in a file.
struct Entry {
    std::string name;
    std::string kind;
    uint64_t offset = 0;
    uint32_t size = 0;
    uint32_t checksum = 0;
};

// The bytes of a whole file.
std::string Write(std::span<const Item> items);

// Both raise a ContentError for a damaged file.
std::vector<Entry> ReadIndex(std::istream& file);
std::string ReadBytes(std::istream& file, const Entry& entry);

}  // namespace BundleFile
