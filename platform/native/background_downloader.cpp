/*
 * Answers each download with an error message to the setup's node, whatever was asked.
 */
#include "platform/native/background_downloader.h"

#include "platform/native/native_messages.h"

void BackgroundDownloader::Download(const std::string&, const std::vector<std::string>&) const {
    NativeMessages::Send(m_setup.node_name, m_setup.on_error, "400@This machine has no background downloader");
}
