#include "flow/account/platform_mgr.h"

#include <algorithm>

#include "base/json.h"
#include "base/log.h"
#include "net/send.h"
#include "state/remote_save_data.h"

REGISTER_COMPONENT(PlatformMgr);

void PlatformMgr::Open() {
    if (!m_hello_url.empty()) return;
    auth.Open({PlatformServiceType::Guest, PlatformServiceType::Facebook, PlatformServiceType::GooglePlay});
    GlobalApp::inst()->on_log_out.Add(this, [this] { Start(*this, CoLogOut()); });
    ChangeHelloURL(DeployType::Rel);
}

void PlatformMgr::ChangeHelloURL(DeployType deploy_type) {
    const std::string& address = deploy_type == DeployType::Dev ? dev_hello_url : rel_hello_url;
    if (address.empty()) return Log::Error("Can't Change HELLO_URL : {0}", deploy_type);
    m_hello_url = address;
}

Request<> PlatformMgr::RequestGameAddress(std::string os, std::string version) {
    Json body = Json::Object();
    body.Set("os", std::move(os));
    body.Set("version", std::move(version));
    const Request<std::string> reply = SendText(m_hello_url, body.ToString(), HasAddressInfos);
    Request<> request;
    request.trouble = reply.trouble;
    reply.Then(this, [this, request](const Answer<std::string>& text) {
        if (text) m_addr_info = ParseAddressInfos(*text);
        text ? request.Succeed() : request.Fail(text);
    });
    return request;
}

const AddressInfo* PlatformMgr::FindAddress(Country country) const {
    const auto found = std::ranges::find(m_addr_info, country, &AddressInfo::country);
    return found == m_addr_info.end() ? nullptr : &*found;
}

void PlatformMgr::ChangeServer(Country country) {
    const AddressInfo& info = *FindAddress(country);
    GlobalApp::inst()->SetCurrentCountry(country);
    ServerUrls& urls = GlobalApp::inst()->m_rsd->m_server_urls;
    urls.SetGameServerUrl(info.m_game_addr);
    urls.PatchServerUrl = info.m_patch_addr;
    m_base_url = info.m_game_addr;
    m_platformd_url = info.m_auth_addr;
}
