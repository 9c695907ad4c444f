// Which new pieces a board gets during a level, and how often.
#pragma once
#include "BoardData.h"
#include "LevelFeatureData.h"

// Level files store the number, so add new modes at the end.
NAMED_ENUM(SpawnerMode, Always, StopWhenEnoughOnBoard, StopWhenGoalReached)

struct Spawner {
    float weight = 1;
    int boardCap = -1;    // 0 or less: no limit
    int perMoveCap = -1;  // 0 or less: no limit
    SpawnerMode mode = SpawnerMode::Always;
    std::string pieceId;
    std::vector<Coord> disabledSpawnLocations;
    PieceStates pieceStates;  // copied to each piece, whose colour may still change

    template <class T> const T* GetState() const {  // of exactly this class
        for (const auto& state : pieceStates)
            if (&state->Class() == &T::StaticClass()) return static_cast<const T*>(state.get());
        return nullptr;
    }

    void Members(MemberList& m) {
        m("wt", weight);
        m("plc", boardCap);
        m("pmc", perMoveCap);
        m("mode", mode);
        m("pid", pieceId);
        m("dsl", disabledSpawnLocations);
        m("sd", pieceStates);
    }

    void OnMembersRead() { std::erase(pieceStates, nullptr); }
};

struct SpawningConfiguration final : LevelFeatureData {
    std::vector<Spawner> spawners;
    std::optional<std::vector<PieceData>> preDeterminedPieces;
    std::vector<Coord> disabledDropperSpawner;

    void Members(MemberList& m) override {
        m("sp", spawners);
        m("pdsp", preDeterminedPieces);
        m("dpsp", disabledDropperSpawner);
    }
};
