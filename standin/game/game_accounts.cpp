// Where the accounts come from, and how they are kept.
#include "base/files.h"
#include "base/record_graph.h"
#include "base/record_tools.h"
#include "standin/game/game.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

constexpr int64_t FIRST_USER_ID = 1001;
constexpr int LONGEST_ANCESTRY = 8;
// A revision begins as the time in these units, so that it is no earlier account's: a client keeps its cached lists
// while the revision is the same.
constexpr int64_t REVISIONS_PER_SECOND = 1000;

template <class T>
bool SameList(const std::vector<T>& a, const std::vector<T>& b) {
    return SameValue(TypeOf<std::vector<T>>(), &a, &b);
}

bool OwnsTheSame(const Account& a, const Account& b) {
    return SameList(a.characters, b.characters) && SameList(a.runes, b.runes) && a.skins == b.skins &&
           a.items == b.items;
}

// A mistake in a text that already names its file and line.
struct TextError : std::runtime_error {
    using runtime_error::runtime_error;
};

}  // namespace

// The file is written first, so that no reply tells of what a kill could still undo.
void Game::Keep(const std::string& guest, Account account) {
    if (const auto old = m_accounts.find(guest); old != m_accounts.end()) {
        const bool is_same = OwnsTheSame(old->second, account);
        account.revision = std::max(account.revision, old->second.revision + (is_same ? 0 : 1));
    }
    if (!m_setup.saves.empty()) {
        const std::filesystem::path path = m_setup.saves / guest;
        if (const std::error_code error = Files::Write(path, ToGraph(account))) throw std::system_error(error, path);
    }
    m_accounts[guest] = std::move(account);
}

Account& Game::AccountOf(const std::string& guest) {
    if (m_accounts.contains(guest)) return m_accounts[guest];
    const std::filesystem::path path = m_setup.saves / guest;
    if (m_setup.saves.empty() || Files::IsMissing(path)) {
        const std::optional files = m_setup.saves.empty() ? std::nullopt : Files::List(m_setup.saves);
        const size_t others = files ? files->size() : m_accounts.size();
        Keep(guest, NewAccount(m_setup.start, FIRST_USER_ID + static_cast<int64_t>(others)));
        return m_accounts[guest];
    }
    // A damaged account is left as it is, for somebody to look at.
    std::optional saved = FromGraph<Account>(Files::Read(path).value_or(""));
    if (!saved) throw std::runtime_error("Can't read the account " + path.string());
    return m_accounts[guest] = std::move(*saved);
}

Account Game::NewAccount(const std::string& name, int64_t user_id) {
    const int64_t now = m_setup.clock();
    Account blank{.user_id = user_id, .profile = {.level = 1, .register_at = Stamp(now)}};
    blank.revision = now * REVISIONS_PER_SECOND + ++m_accounts_made;
    Call call = Begin(blank);
    ApplyLines(call, "from " + name, "start", 0);
    return call.Finish();
}

// Beside the features' verbs there is one more: `from NAME` stands for all lines of another account.
void Game::ApplyLines(Call& call, std::string_view lines, const std::string& name, int depth) {
    int number = 0;
    for (const std::string_view line : Text::Split(lines, '\n')) {
        const auto fail = [&](std::string_view why) { throw TextError(Text::Fill("{0}:{1}: {2}", name, number, why)); };
        const Words words(line);
        ++number;
        try {
            if (words.Verb() == "from") {
                const std::string file = words.Text(0) + ".account";
                const std::optional text = Files::IsPlainName(file) ? Files::Read(m_setup.data / file) : std::nullopt;
                if (!text || depth > LONGEST_ANCESTRY) fail("can't start from " + file);
                ApplyLines(call, *text, file, depth + 1);
            } else if (const Verb::Apply apply = Verb::Find(words.Verb())) {
                apply(call, words);
            } else if (!words.Verb().empty()) {
                fail("there is no verb " + words.Verb());
            }
            for (const std::string& option : words.UnusedOptions()) fail("there is no option " + option);
        } catch (const TextError&) {
            throw;
        } catch (const std::exception& error) {
            fail(error.what());
        } catch (const Refusal& refusal) {
            fail(Text::Fill("the tables don't allow it ({0})", refusal.code));
        }
    }
}

}  // namespace StandIn
