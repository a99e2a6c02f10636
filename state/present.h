// The short ways to what the application holds at this moment.
//
//     Player().wallet().gold()        Tables().ConstData().max_item        LocalData().m_b_snd_bgm
//
// A login replaces the player's state and the device's record, and every load replaces the tables. So ask each time,
// and keep none of the three. Each raises std::logic_error while there is nothing to give.
#pragma once

struct LocalSaveData;
struct RemoteSaveData;
namespace GameData {
class LocalGameData;
}

// What the client knows of the player: state/remote_save_data.h.
RemoteSaveData& Player();
// What this device keeps for itself: state/local_save_data.h.
LocalSaveData& LocalData();
// The game tables: data/local_game_data.h.
GameData::LocalGameData& Tables();
