// The bridge to all that lies outside the game server's own requests.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/single_ton.h"
#include "flow/account/address_info.h"
#include "flow/account/auth_adapter.h"
#include "flow/account/switch_pref.h"
#include "flow/door.h"
#include "net/request.h"

ENUM(PlatformAuthStatus, NONE, ING, DONE_LOGGED, DONE_NOTLOGGED, DONE_FAIL);

// Asks the bootstrap server where the others are, signs the player in and out, and links further services to the
// account. The addresses of the product are its settings, in the boot scene.
class PlatformMgr : public Kiln::SingleTon<PlatformMgr> {
public:
    COMPONENT(PlatformMgr, SingleTon);

    NESTED_ENUM(DeployType, Dev, Rel);

    static constexpr SwitchPref acceptTerms{"AgreeTerms"};

    // Opens the services and chooses the release's bootstrap server, once.
    void Open();

    // A type without an address is logged and changes nothing.
    void ChangeHelloURL(DeployType deploy_type);
    // Fills the table of servers anew.
    Request<> RequestGameAddress(std::string os, std::string version);
    const std::vector<AddressInfo>& addrInfo() const { return m_addr_info; }
    // Null when the table lacks that country.
    const AddressInfo* FindAddress(Country country) const;
    // From now on all requests go to the servers of a country in the table, and so will the next run's.
    void ChangeServer(Country country);
    const std::string& gameAddress() const { return m_base_url; }

    // Each signs in with a service and logs in at the game server, and lets the title go on. The second is silent, and
    // only for a service that was remembered for this country; it tells whether there was one.
    void AuthLogin(PlatformServiceType type, bool b_silent = false) { Start(*this, CoSignIn(type, b_silent)); }
    bool AutoLogin();
    // Signs in with one more service and ties it to the account.
    Job<Flow::LinkResult> LinkAccount(PlatformServiceType type);

    bool IsGuestAccount() const { return auth.IsOnlyGuest(); }
    // The player's id at the game server.
    int64_t userId() const { return m_user_id; }

    Larch::Auth::AuthAdapter auth;
    PlatformAuthStatus authStatus = PlatformAuthStatus::NONE;
    PlatformServiceType m_cur_logged_type = PlatformServiceType::None;

    // The bootstrap servers.
    std::string FIELD(dev_hello_url);
    std::string FIELD(rel_hello_url);
    // The game's page in the store, if it has one; its web site, which opens with the news and holds the terms.
    std::string FIELD(store_url);
    std::string FIELD(site_url);

private:
    Routine CoSignIn(PlatformServiceType type, bool b_silent);
    Routine CoLink(PlatformServiceType type, Job<Flow::LinkResult> result);
    Routine CoLogOut();
    void EndSignIn(PlatformServiceType type, ResultCode result);
    void RememberForAutoLogin(PlatformServiceType type) const;

    std::vector<AddressInfo> m_addr_info;
    std::string m_hello_url;
    std::string m_base_url;
    std::string m_platformd_url;
    std::string m_aid;
    int64_t m_user_id = 0;
};
