// How the systems of a board are created. board/game/Systems.cpp has a row for each, in the order
// in which they load, start and tick.
#pragma once
#include "IGameBoard.h"

#include <optional>

struct BoardParams {
    bool enableGravity = true;
    bool enableHintAndShuffleSystem = true;
    bool disableGoalsTracking = false;
    std::optional<int> attemptSeed = {};  // for what differs between attempts; empty: random
};

// What a SystemMaker can use: the board with the systems of all rows above, and those that are
// created early.
struct BoardParts {
    IGameBoard& board;
    const BoardParams& params;

    // These two are created before their rows are reached, because other systems need them.
    std::unique_ptr<ISystem> swapTutorial = nullptr, gravity = nullptr;

    // Null if there is no such system, or if it hasn't been created yet.
    template <class T> T* Find() const {
        for (ISystem* early : {gravity.get(), swapTutorial.get()})
            if (auto* found = dynamic_cast<T*>(early)) return found;
        return board.GetSystem<T>();
    }

    template <class T> T& Get() const {
        if (T* found = Find<T>()) return *found;
        FailMissing(typeid(T));
    }

private:
    [[noreturn]] static void FailMissing(const std::type_info& type);
};

using SystemMaker = std::unique_ptr<ISystem> (*)(BoardParts&);

struct SystemRow {
    const char* name;
    bool (*wanted)(const BoardParams&);  // null: always
    SystemMaker make;
};
