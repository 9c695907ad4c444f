// Opens the pages on which the game is offered, and newer versions of it are found.
#pragma once
#include <string>

struct IStoreLauncher {
    virtual ~IStoreLauncher() = default;
    virtual void OpenCurrentStore() = 0;
    virtual void OpenStoreForGameId(const std::string& gameId) = 0;  // of another game
    virtual void OpenStoreForUserReview() = 0;  // where players say what they think
};
