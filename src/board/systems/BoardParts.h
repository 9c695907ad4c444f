// How the systems of a board are made: one row of board/game/Systems.cpp for each, in the order in
// which they start, load, tick and hear events.
#pragma once
#include "IGameBoard.h"

#include <optional>

struct BoardParams {
    bool enableGravity = true;
    bool enableHintAndShuffleSystem = true;
    bool disableGoalsTracking = false;
    std::optional<int> attemptSeed = {};  // of what no level decides; none: a fresh one
};

// What a maker finds: the board with all systems of the rows above, and those made early.
struct BoardParts {
    IGameBoard& board;
    const BoardParams& params;

    // Two systems are made before their rows are reached, because others are made with them.
    std::unique_ptr<ISystem> swapTutorial = nullptr, gravity = nullptr;

    // Null while the element isn't built.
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
