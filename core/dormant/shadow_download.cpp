/*
 * Passes messages that arrive as text on to the patch manager. Fields are split at '@', and a
 * share or index that can't be read counts as 0. The file name and the completion flag are kept
 * between messages.
 */
#include "core/dormant/shadow_download.h"

#include "base/text.h"
#include "core/patch/patch_mgr.h"
#include "platform/native/native_messages.h"
#include "platform/routine/wait.h"

namespace Kiln {

REGISTER_COMPONENT(ShadowDownload);
namespace {

NATIVE_OPERATION(ShadowDownload, OnCompleteAos);
NATIVE_OPERATION(ShadowDownload, OnDownLoadProgressAos);
NATIVE_OPERATION(ShadowDownload, OnErrorProcessAos);
NATIVE_OPERATION(ShadowDownload, UpdatePatchSlide);
NATIVE_OPERATION(ShadowDownload, UpdatePatchStatus_file);

}  // namespace

Routine ShadowDownload::CoShadowDownloadPatchAndroid(std::string /*address*/, std::vector<std::string> /*file_names*/) {
    // An earlier download may have left it true, which would end the wait at once.
    m_b_downloaded = false;
    NativeMessages::Send(GetNode().Name(), "OnErrorProcessAos", "400@This machine has no background downloader");
    // Only OnCompleteAos sets the flag; an error message goes to the patch manager and does not
    // end this wait.
    co_await Wait::Until([this] { return m_b_downloaded; });
}

void ShadowDownload::OnDownLoadProgressAos(const std::string& text) const {
    const std::vector<std::string_view> parts = Text::Split(text, '@');
    if (parts.size() != 3) return;
    PatchMgr::inst()->SetPatchProgressIndex(Text::Parse<int>(parts[2]).value_or(0));
    PatchMgr::inst()->OnUpdateProgress.Run(std::string(parts[1]), Text::Parse<float>(parts[0]).value_or(0));
}

void ShadowDownload::OnErrorProcessAos(const std::string& text) const {
    const std::vector<std::string_view> parts = Text::Split(text, '@');
    const std::optional<int> code = Text::Parse<int>(parts[0]);
    // Text without a leading number is reported as Unknown; without an '@' the whole text is the
    // message.
    PatchMgr::inst()->ErrorProcess(
        code ? static_cast<PatchMgr::PatchErrorType>(*code) : PatchMgr::PatchErrorType::Unknown,
        parts.size() > 1 ? std::string(parts[1]) : text);
}

void ShadowDownload::UpdatePatchSlide(const std::string& share) const {
    PatchMgr::inst()->OnUpdateProgress.Run(m_str_cur_file_name, Text::Parse<float>(share).value_or(0));
}

}  // namespace Kiln
