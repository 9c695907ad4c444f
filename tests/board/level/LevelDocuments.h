// For tests that read levels without a board.
#pragma once

void RegisterBoardLevel();

inline void RegisterLevelDocuments() {
    [[maybe_unused]] static const bool once = (RegisterBoardLevel(), true);
}
