// Opens the store's pages, where players find the game and its new versions.
#pragma once
#include <string>

struct IStoreLauncher {
    virtual ~IStoreLauncher() = default;
    virtual void OpenCurrentStore() = 0;
    virtual void OpenStoreForGameId(const std::string& gameId) = 0;  // another game's page
    virtual void OpenStoreForUserReview() = 0;  // where players can write a review
};
