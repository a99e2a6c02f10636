/*
 * Moves the client's records between memory and enciphered files in the device's data folder. Save
 * enciphers the text and replaces the file. Load goes the other way and leaves it to the caller's
 * reader to judge the deciphered bytes. A failed read, a failed deciphering and a refusal by the
 * reader all end in one warning and false.
 */
#include "state/local_cacher.h"

#include "base/crypto.h"
#include "base/draft_file.h"
#include "base/files.h"
#include "base/log.h"
#include "platform/device/device.h"

namespace Kiln::LocalCacher {

namespace {

std::string PathOf(std::string_view file_name) {
    return Device::DataFolder() + '/' + std::string(file_name);
}

std::optional<std::string> ReadPlain(const std::string& path, std::string& why) {
    std::error_code error;
    const std::optional<std::string> cipher = Files::Read(path, &error);
    const std::optional<Bytes> plain =
        cipher ? Crypto::AESDecrypt256(Bytes(cipher->begin(), cipher->end())) : std::nullopt;
    if (plain) return std::string(plain->begin(), plain->end());
    // Without a file error the bytes did arrive, so the deciphering must have failed.
    why = error ? error.message() : "it can't be deciphered";
    return std::nullopt;
}

}  // namespace

void Save(std::string_view file_name, std::string_view plain) {
    const Bytes cipher = Crypto::AESEncrypt256(Bytes(plain.begin(), plain.end()));
    const std::string_view bytes(reinterpret_cast<const char*>(cipher.data()), cipher.size());
    if (const std::error_code error = DraftFile::WritePrivate(PathOf(file_name), bytes)) {
        Log::Error("=-=-=-=-=- Can't Save Data!! Path : {0}\n{1}", PathOf(file_name), error.message());
    }
}

bool Load(std::string_view file_name, const Reader& read) {
    const std::string path = PathOf(file_name);
    // A missing file is normal on a first run, so it is not logged.
    if (Files::IsMissing(path)) return false;
    std::string why;
    std::optional<std::string> plain = ReadPlain(path, why);
    // The reader runs only when there are plain bytes, and writes its reason into the same text
    // that the warning shows.
    if (plain && read(std::move(*plain), &why)) return true;
    Log::Warning("{0} is damaged and starts afresh: {1}", file_name, why);
    return false;
}

}  // namespace Kiln::LocalCacher
