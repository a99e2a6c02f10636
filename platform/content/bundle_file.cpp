/*
 * Writes and reads the stored form of a bundle. Write builds the index and puts head, index and
 * data one after the other. ReadIndex goes the other way: the head tells where the index lies, and
 * the index gives the sizes from which the offsets are added up. ReadBytes fetches the index and
 * the assets alike and checks their CRC-32.
 */
#include "platform/content/bundle_file.h"

#include <istream>
#include <utility>

#include <zlib.h>

#include "platform/content/outline.h"

namespace BundleFile {
namespace {

constexpr std::string_view SIGNATURE = "TWBNDL1\n";
// 8 bytes of signature and two numbers of 4 bytes make 16.
constexpr uint32_t HEAD_SIZE = SIGNATURE.size() + 8;

uint32_t Checksum(std::string_view bytes) {
    return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

void PutNumber(std::string& bytes, size_t number) {
    if (number > UINT32_MAX) throw ContentError("it is too large for a bundle");
    // 258 becomes the bytes 2, 1, 0, 0.
    for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(number >> shift);
}

void PutText(std::string& bytes, std::string_view text) {
    PutNumber(bytes, text.size());
    bytes += text;
}

std::string_view TakeBytes(std::string_view& bytes, size_t count) {
    if (count > bytes.size()) throw ContentError("its index is cut short");
    return std::exchange(bytes, bytes.substr(count)).substr(0, count);
}

uint32_t TakeNumber(std::string_view& bytes) {
    const std::string_view four = TakeBytes(bytes, 4);
    uint32_t number = 0;
    // The step through uint8_t keeps a byte from 128 up from being extended with its sign, which
    // would set the higher bits as well.
    for (int i = 0; i < 4; ++i) number |= uint32_t{static_cast<uint8_t>(four[i])} << 8 * i;
    return number;
}

std::string TakeText(std::string_view& bytes) {
    const uint32_t length = TakeNumber(bytes);
    return std::string(TakeBytes(bytes, length));
}

void RequireSize(std::istream& file, uint64_t size) {
    // An earlier failed read leaves its flags on the stream, and seeking would then fail too.
    file.clear();
    const std::streamoff end = file.seekg(0, std::ios::end).tellg();
    if (end < 0 || static_cast<uint64_t>(end) < size) throw ContentError("the file is cut short");
}

std::string ReadAt(std::istream& file, uint64_t offset, uint32_t size) {
    // Comes before the allocation, so that a damaged size can't ask for more memory than the file
    // is long.
    RequireSize(file, offset + size);
    std::string bytes(size, '\0');
    if (!file.seekg(static_cast<std::streamoff>(offset)).read(bytes.data(), size)) {
        throw ContentError("the file can't be read");
    }
    return bytes;
}

// The index is stored like an asset, and the head of the file is its entry.
Entry ReadHead(std::istream& file) {
    const std::string head = ReadAt(file, 0, HEAD_SIZE);
    std::string_view rest = head;
    if (TakeBytes(rest, SIGNATURE.size()) != SIGNATURE) throw ContentError("it is no bundle");
    // Braces evaluate their parts from left to right, so the size is taken before the checksum.
    // ReadIndex relies on the same order.
    return {"its index", "", HEAD_SIZE, TakeNumber(rest), TakeNumber(rest)};
}

}  // namespace

std::string Write(std::span<const Item> items) {
    std::string index;
    for (const Item& item : items) {
        PutText(index, item.name);
        PutText(index, item.kind);
        PutNumber(index, item.bytes.size());
        PutNumber(index, Checksum(item.bytes));
    }
    std::string file(SIGNATURE);
    PutNumber(file, index.size());
    PutNumber(file, Checksum(index));
    file += index;
    for (const Item& item : items) file += item.bytes;
    return file;
}

std::vector<Entry> ReadIndex(std::istream& file) {
    const std::string index = ReadBytes(file, ReadHead(file));
    std::vector<Entry> entries;
    // With an index of 40 bytes the first asset starts at 16 + 40 = 56; if it has 100 bytes, the
    // second starts at 156.
    uint64_t offset = HEAD_SIZE + index.size();
    for (std::string_view rest = index; !rest.empty(); offset += entries.back().size) {
        entries.push_back({TakeText(rest), TakeText(rest), offset, TakeNumber(rest), TakeNumber(rest)});
    }
    // By now the offset is the end of the last asset, so one check covers the data of all of them.
    RequireSize(file, offset);
    return entries;
}

std::string ReadBytes(std::istream& file, const Entry& entry) {
    std::string bytes = ReadAt(file, entry.offset, entry.size);
    if (Checksum(bytes) != entry.checksum) throw ContentError("the checksum of " + entry.name + " is wrong");
    return bytes;
}

}  // namespace BundleFile
