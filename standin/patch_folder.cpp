/*
 * Packs entries into a tar archive in memory with libarchive, and keeps a folder of archives with
 * a list of their digests and sizes. MakeTar and PatchFolder don't call each other: a caller
 * passes the bytes of one to the other, or any other bytes. The folder object holds the list in
 * memory and writes it out whole after each change.
 */
#include "standin/patch_folder.h"

#include <algorithm>
#include <memory>

#include <archive.h>
#include <archive_entry.h>

#include "base/digest.h"
#include "base/files.h"
#include "base/text.h"

namespace {

void Describe(archive_entry* header, const TarEntry& entry) {
    // Indexed by TarEntry::Kind, so the order must match that enum. A hard link is marked as a
    // regular file; its target, set below, makes it a link.
    constexpr unsigned FILE_TYPES[] = {AE_IFREG, AE_IFDIR, AE_IFLNK, AE_IFREG, AE_IFCHR};
    archive_entry_set_pathname(header, entry.name.c_str());
    archive_entry_set_filetype(header, FILE_TYPES[entry.kind]);
    archive_entry_set_perm(header, entry.kind == TarEntry::Folder ? 0755 : 0644);
    // For links, bytes is the target and not content, so the size has to be 0.
    archive_entry_set_size(header, entry.kind == TarEntry::File ? std::ssize(entry.bytes) : 0);
    if (entry.kind == TarEntry::Link) archive_entry_set_symlink(header, entry.bytes.c_str());
    if (entry.kind == TarEntry::HardLink) archive_entry_set_hardlink(header, entry.bytes.c_str());
}

la_ssize_t Collect(archive*, void* tar, const void* bytes, size_t size) {
    static_cast<std::string*>(tar)->append(static_cast<const char*>(bytes), size);
    // Returning the full size tells libarchive that everything was taken.
    return static_cast<la_ssize_t>(size);
}

}  // namespace

std::string MakeTar(const std::vector<TarEntry>& entries) {
    std::string tar;
    const std::unique_ptr<archive, decltype(&archive_write_free)> writer(archive_write_new(), archive_write_free);
    archive_write_set_format_pax_restricted(writer.get());
    // Keeps the last block from being padded to the full block size.
    archive_write_set_bytes_in_last_block(writer.get(), 1);
    archive_write_open(writer.get(), &tar, nullptr, Collect, nullptr);
    for (const TarEntry& entry : entries) {
        const std::unique_ptr<archive_entry, decltype(&archive_entry_free)> header(archive_entry_new(),
                                                                                   archive_entry_free);
        Describe(header.get(), entry);
        // The error codes of libarchive are negative and fall as they get worse, so this lets
        // warnings pass and stops at real failures.
        if (archive_write_header(writer.get(), header.get()) < ARCHIVE_WARN) {
            throw std::runtime_error(Text::Fill("Can't put {0} into an archive", entry.name));
        }
        if (entry.kind == TarEntry::File) archive_write_data(writer.get(), entry.bytes.data(), entry.bytes.size());
    }
    // Writes the end of the archive into tar. Left to the clean-up of the writer, that would
    // happen only after the return value was made.
    archive_write_close(writer.get());
    return tar;
}

PatchFolder::PatchFolder(std::filesystem::path folder, const std::string& version) : m_folder(std::move(folder)) {
    Write("patchloc.txt", version + "\n");
    Write("patchlist.txt", "");
}

void PatchFolder::Put(const std::string& name, const std::string& archive) {
    // The archive is stored first, because the digest below is read from the stored file, and so
    // the list never names an archive that isn't there yet.
    Write(name, archive);
    const auto old =
        std::ranges::find_if(m_lines, [&](const std::string& line) { return line.starts_with(name + "|"); });
    (old == m_lines.end() ? m_lines.emplace_back() : *old) =
        Text::Fill("{0}|{1}|{2}\n", name, Md5Of(m_folder / name), archive.size());
    // Each line already ends in a line break, so they are joined with nothing between.
    Write("patchlist.txt", Text::Join(m_lines, ""));
}

void PatchFolder::Write(const std::string& name, const std::string& bytes) const {
    if (const std::error_code error = Files::Write(m_folder / name, bytes)) throw std::system_error(error, name);
}
