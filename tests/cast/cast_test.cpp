// The sample world has a picture for whatever its tables name, and its figures move as their rows say.
#include <gmock/gmock.h>

#include "base/files.h"
#include "battle/view/figure/char_prf_data.h"
#include "data/converter/export_file.h"
#include "data/converter/sheet_edits.h"
#include "data/local_game_data.h"
#include "platform/animation/animator.h"
#include "platform/content/bundle.h"
#include "platform/content/template.h"
#include "platform/draw/atlas.h"
#include "tests/support/platform_test.h"

using namespace GameData;
using BattleEngine::BE_SKILL_TYPE;

namespace {

class Cast : public PlatformTest {
protected:
    // A bundle and the asset in it share one name. A bundle that can't be opened gives an empty
    // reference, so the caller's expectation fails with its own message instead of a crash.
    static AssetRef<Asset> Load(const std::string& name) {
        const Ref<Bundle> bundle = Bundle::Open(BuildDir() / "share/bundles" / (name + ".bndl"));
        return bundle ? bundle->Load(name) : AssetRef<Asset>();
    }

    // The rows of a sheet, each with its cells by column.
    std::vector<std::map<std::string, std::string>> RowsOf(std::string_view sheet) {
        std::vector<std::map<std::string, std::string>> rows;
        for (const SheetRow& cells : RequireSheet(m_world, sheet).rows) {
            auto& row = rows.emplace_back();
            // Cells are keyed by column, so a column for which the sheet gives no cell is missing
            // from the map. Reading it with [] then adds an empty text, which is why the tests
            // take their rows by non-const reference.
            for (const Cell& cell : cells) row[cell.origin.column] = cell.text;
        }
        return rows;
    }

    // Whether an atlas has a sprite of a name, or one that goes on from it after "_".
    bool Has(const std::string& atlas_name, const std::string& sprite, bool or_longer = false) {
        // A failed load is stored too, so an atlas that is missing is looked for once and not
        // again for each row.
        if (!m_atlases.contains(atlas_name)) m_atlases[atlas_name] = Load(atlas_name).As<::Atlas>();
        const AssetRef<::Atlas> atlas = m_atlases[atlas_name];
        // In the longer form the first sprite alone decides, so the atlas must hold at least one.
        // The "_" keeps ids apart: a sprite for 12 doesn't count for 1.
        return atlas && (or_longer ? atlas->Sprites().front().name.starts_with(sprite + '_') : !!atlas->Find(sprite));
    }

private:
    Export m_world = ReadExport(BuildDir() / "exports/game.gdat");
    std::map<std::string, AssetRef<::Atlas>> m_atlases;
};

TEST_F(Cast, EveryRowHasItsIcon) {
    for (const char* sheet : {"ITEM_INFO", "SKILL", "ALTERED_STATUS"}) {
        for (auto& row : RowsOf(sheet)) EXPECT_TRUE(Has(row["atlas_name"], row["spr_name"])) << row["spr_name"];
    }
}

TEST_F(Cast, EveryCharacterAndSkinHasItsPortraits) {
    const std::pair<std::string, std::string> kinds[] = {{"thumb", "char_thumb_"},   {"cutscene", "char_cutin_"},
                                                         {"illust", "char_illust_"}, {"illust_s", "char_illust_s_"},
                                                         {"boss", "char_stage_"},    {"skin_thumb", "skin_thumb_"}};
    for (const char* sheet : {"CHAR_ALLY", "CHAR_SKIN"}) {
        for (auto& row : RowsOf(sheet)) {
            // An ally with char_no 12 gives "12", its skin with skin_id 3 gives "12_3", and the
            // thumb is then sought as "char_thumb_12_3" in the atlas that the column
            // thumb_atlas_name holds.
            const std::string id = row["char_no"] + (row.contains("skin_id") ? '_' + row["skin_id"] : "");
            for (const auto& [kind, prefix] : kinds)
                EXPECT_TRUE(Has(row[kind + "_atlas_name"], prefix + id)) << prefix << id;
            EXPECT_TRUE(Has(row["active_cutin_atlas_name"], "char_skill_cutin_" + id, true)) << id;
        }
    }
}

TEST_F(Cast, EveryMotionHasItsFigureEffectsProjectilesAndSounds) {
    for (auto& row : RowsOf("CHAR_PRF_MOTION")) {
        for (const auto& [column, asset] : row) {
            // Only these columns hold names of assets; other columns pass untested, and so does an
            // empty name. The type of the loaded asset isn't looked at.
            const bool is_name = column.ends_with("_name") || column.starts_with("src_eff_weapon");
            EXPECT_TRUE(!is_name || asset.empty() || Load(asset)) << column << " of " << row["id"] << ": " << asset;
        }
    }
}

TEST_F(Cast, AFigureStrikesOnTheFramesOfItsRowAndMovesOnBeyondThem) {
    // Motions of skill types that are not listed here are skipped below.
    const std::map<BE_SKILL_TYPE, ANIM_TYPE> moves = {{BE_SKILL_TYPE::NORMAL, ANIM_TYPE::normalattack},
                                                      {BE_SKILL_TYPE::NORMAL_2, ANIM_TYPE::normalattack2},
                                                      {BE_SKILL_TYPE::ACTIVE, ANIM_TYPE::active},
                                                      {BE_SKILL_TYPE::ACTIVE_3, ANIM_TYPE::active3},
                                                      {BE_SKILL_TYPE::ACTIVE_4, ANIM_TYPE::active4}};
    const auto tables = LocalGameData::FromAsset(Files::Read(BuildDir() / "generated/dat_game.bytes").value()).value();
    const AssetRef<Asset> material = Load("mat_figure");
    for (const auto& row : tables.m_prf_motion.Rows()) {
        const Ref<Node> figure = Load(row.prf_name).As<Template>()->Instantiate();
        const Ref<CharPrfData> parts = figure->Get<CharPrfData>();
        for (const auto& motion : row.l_motioninfo_by_skilltype) {
            if (!moves.contains(motion.m_skill_type)) continue;
            const ANIM_TYPE move = moves.at(motion.m_skill_type);
            SCOPED_TRACE(Text::Fill("{0} {1}", row.prf_name, move));
            // Rows count in frames, 30 to the second, while the animator takes seconds: frame 45
            // is shown at 1.5. The node "smear" is active just while a strike shows, so it stands
            // for the strike.
            const auto flashes_at = [&](float frame) {
                parts->m_ator->ShowAt(NameOf(move), frame / 30);
                return figure->FindBelow("smear")->IsActive();
            };
            // Frame 5 must come before each strike. This proves that the flash is switched on by
            // the motion and isn't simply there all the time.
            EXPECT_FALSE(flashes_at(5));
            // A motion that launches projectiles is measured by its launch frames, any other by
            // its decision frames. The half frame puts the sample inside the frame and off its
            // border, where rounding could pick the neighbour: frame 12 is looked at as 12.5 / 30.
            for (const int frame : motion.l_launch_prj_decision_time.empty() ? motion.l_anim_decision_time
                                                                             : motion.l_launch_prj_decision_time)
                EXPECT_TRUE(flashes_at(frame + 0.5f));
            // The clip must last more than 5 frames beyond the last decision: with the last at 20,
            // longer than 25 frames. The list must not be empty, as back() needs an element.
            EXPECT_GT(parts->GetAnimationClipLength(move) * 30, motion.l_anim_decision_time.back() + 5);
        }
    }
}

}  // namespace
