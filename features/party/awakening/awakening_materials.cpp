/*
 * Lists what can be spent on an awakening, one entry for each copy or book. CopiesOf puts the busy
 * copies last, and AwakeningMaterialsOf relies on that to find the place for the books between the
 * free and the busy ones.
 */
#include "features/party/awakening/awakening_materials.h"

#include <algorithm>
#include <tuple>

#include "state/present.h"
#include "state/remote_save_data.h"

namespace {

std::vector<AwakeningMaterial> CopiesOf(const CharInfo& character) {
    auto others = Player().roster.GetOwnCharInfoAllWithoutSelf(character.m_n_db_id, character.m_n_inst_id, true);
    std::ranges::sort(others, {}, [](const CharRef& one) {
        // False sorts before true and the level is negated, so a free copy of level 10 comes
        // before a free one of level 5, and both before a busy one of level 50. The id settles
        // ties, which keeps the order steady between drawings.
        return std::tuple(one->CheckCharBusy(true), -one->m_n_level, one->m_n_inst_id);
    });
    std::vector<AwakeningMaterial> copies;
    for (const CharRef& one : others)
        copies.push_back({.copy_id = one->m_n_inst_id, .is_busy = one->CheckCharBusy(true)});
    return copies;
}

std::vector<AwakeningMaterial> BooksOf(const CharInfo& character) {
    using enum GameData::Rarity;
    std::vector<AwakeningMaterial> books;
    // Other rarities get no books.
    if (character.m_rarity != SR && character.m_rarity != SSR) return books;
    for (const std::string& id : {std::to_string(character.m_n_db_id), std::string(NameOf(character.m_rarity))}) {
        const std::string rcode = ItemInfo(GameData::ItemCategory::CHAR_SKILL_BOOK, id, 1).m_rcode;
        // Three books of a kind become three equal entries, so each fills a cell of its own.
        books.insert(books.end(), Player().inventory.GetInvenItemAmount(rcode), {.book = rcode});
    }
    return books;
}

}  // namespace

std::vector<AwakeningMaterial> AwakeningMaterialsOf(const CharInfo& character) {
    std::vector<AwakeningMaterial> materials = CopiesOf(character);
    const std::vector<AwakeningMaterial> books = BooksOf(character);
    // With no busy copy the books go to the end; with no free one they come first.
    materials.insert(std::ranges::find_if(materials, &AwakeningMaterial::is_busy), books.begin(), books.end());
    return materials;
}
