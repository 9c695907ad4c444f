// Keeps track of which tutorials on views the player has seen, by their persistId.
#pragma once
#include <string>

struct ITutorialPersistence {
    virtual ~ITutorialPersistence() = default;
    virtual bool HasCompletedTutorial(const std::string& persistId) const = 0;
    virtual void AddCompletedTutorial(const std::string& persistId) = 0;
    virtual void RemoveCompletedTutorial(const std::string& persistId) = 0;
};
