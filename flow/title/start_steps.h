// The steps on the way to the patch, which the tools' scenes take without a login.
#pragma once

#include <string>

#include "flow/account/address_info.h"
#include "net/request.h"

// Has the bootstrap server fill the table of servers.
Request<> AskForServers();
// The entry of the present country, or else the first; null in an empty table.
const AddressInfo* ChooseServer();
// Where a patch server keeps the files for this client.
std::string PatchFolderOf(std::string server_address);
