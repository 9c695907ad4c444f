// Claims lives that other players have sent, as many as there is room for. The rest stays in the
// inbox.
#pragma once
#include <string>
#include <vector>

struct IInbox;
struct IInventoryManager;
struct ILivesManager;
struct IProfileInboxConsumer;

namespace teams {
class LivesClaimer {
public:
    LivesClaimer(const ::IInbox& inbox, IProfileInboxConsumer& consumer,
                 IInventoryManager& inventory, const ILivesManager& lives)
        : inbox_(inbox), consumer_(consumer), inventory_(inventory), lives_(lives) {}

    bool CanReceiveLives() const { return CountMissingLives() > 0; }
    // Returns as many of these lives as there is room for, without those that have been used.
    std::vector<std::string> GetLivesToFillUp(const std::vector<std::string>& lifeIds) const;
    // Updates the inbox and the lives in one frame, and writes both to disk at its end.
    void Claim(const std::vector<std::string>& lifeIds);

private:
    int CountMissingLives() const;

    const ::IInbox& inbox_;
    IProfileInboxConsumer& consumer_;
    IInventoryManager& inventory_;
    const ILivesManager& lives_;
};
}  // namespace teams
