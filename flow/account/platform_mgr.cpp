#include "flow/account/platform_mgr.h"

#include <algorithm>

#include "base/json.h"
#include "base/log.h"
#include "flow/account/auth_messages.h"
#include "flow/account/corvane_platform_listener.h"
#include "net/send.h"
#include "protocol/login.h"
#include "state/remote_save_data.h"

REGISTER_COMPONENT(PlatformMgr);

using namespace protos;

namespace {

// "country|service".
constexpr std::string_view AUTO_LOGIN_KEY = "AutoLogin";

// An exchange that is given up has reported its trouble before, or went with the session.
template <class Reply, class Handle>
void OnReply(PlatformMgr* owner, const Request<Reply>& request, const PlatformMgr::OnResult& report, Handle handle) {
    request.trouble.Then(owner, [report] { report(ResultCode::UNKNOWN_ERROR); });
    request.Then(owner, [report, handle](const Answer<Reply>& answer) {
        if (answer) return handle(*answer);
        if (!answer.IsGivenUp()) report(answer.Code());
    });
}

}  // namespace

void PlatformMgr::Open() {
    if (m_listener) return;
    m_listener = GetNode().Get<CorvanePlatformListener>();
    if (!m_listener) throw std::logic_error("IAuthListener instance is null");
    auth.Open({PlatformServiceType::Guest, PlatformServiceType::Facebook, PlatformServiceType::GooglePlay});
    ChatMgr::inst()->SetTransport(&m_chat);
    GlobalApp::inst()->on_log_out.Add(m_listener.Get(), &CorvanePlatformListener::LogOut);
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
    const Request<std::string> reply = SendText(m_hello_url, body.ToString());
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

bool PlatformMgr::IsReview(Country country) const {
    return FindAddress(country) && FindAddress(country)->m_b_review;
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

void PlatformMgr::AuthLogin(PlatformServiceType type, bool b_silent) {
    authStatus = PlatformAuthStatus::ING;
    auth.Login(type, b_silent).Then(this, [this, type](const AuthResult& ar) { m_listener->OnAuthLogin(ar, type); });
}

bool PlatformMgr::AutoLogin() {
    const std::string stored = Prefs::GetText(AUTO_LOGIN_KEY);
    const auto parts = Text::Split(stored, '|');
    if (parts.size() < 2 || parts[0] != NameOf(GlobalApp::inst()->currentCountry())) return false;
    const std::optional type = ParseEnum<PlatformServiceType>(parts[1]);
    if (!type || !auth.IsOpen(*type)) return false;
    // Only a success stores it again, so a silent login that fails is not tried at the next start.
    Prefs::SetText(AUTO_LOGIN_KEY, "");
    AuthLogin(*type, true);
    return true;
}

void PlatformMgr::RememberForAutoLogin(PlatformServiceType type) const {
    Prefs::SetText(AUTO_LOGIN_KEY, Text::Fill("{0}|{1}", GlobalApp::inst()->currentCountry(), type));
}

void PlatformMgr::AuthLogoutAll() {
    auth.LogoutAll();
    Prefs::SetText(AUTO_LOGIN_KEY, "");
}

void PlatformMgr::LoginVerify(PlatformServiceType type, const std::string& token, OnResult act_on_after) {
    OnReply(this, ReqAuth(m_platformd_url, type, token), act_on_after, [this, act_on_after](const AuthResponse& reply) {
        for (const LoginPlatform platform : reply.linked) auth.NoteLinked(GetPlatformServiceType(platform));
        if (reply.result != ResultCode::OK) return act_on_after(reply.result);
        m_aid = reply.account_id;
        LogIn(reply.token ? *reply.token : Bytes(), act_on_after);
    });
}

Job<ResultCode> PlatformMgr::LinkVerify(PlatformServiceType type, std::string token) {
    const Job<ResultCode> result;
    Start(*this, CoLinkVerify(type, std::move(token), result));
    return result;
}

void PlatformMgr::LogIn(const Bytes& token, OnResult act_on_after) {
    const auto request = SendTo(m_base_url, LoginPlatformRequest{.token = token});
    OnReply(this, request, act_on_after, [this, act_on_after](const LoginPlatformResponse& reply) {
        m_user_id = reply.userid;
        act_on_after(reply.result);
    });
}

Routine PlatformMgr::CoLinkVerify(PlatformServiceType type, std::string token, Job<ResultCode> result) {
    co_await auth.RefreshIDToken(m_cur_logged_type);
    const PlatformLinkRequest request{
        .account_id = m_aid,
        .current = GetLinkRequestBlock(m_cur_logged_type, auth.GetIdToken(m_cur_logged_type)),
        .link = GetLinkRequestBlock(type, token)};
    const auto reply = co_await SendTo(m_platformd_url, request);
    result.Finish(reply ? reply->result : reply.TakeCode());
}
