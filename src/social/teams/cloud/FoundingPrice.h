// The coins for a new team. They are noted before anything is sent, and taken as soon as it is
// known that the team is there: by the answer, or by whoever next hears of it. So nobody pays
// without a team or has one for nothing, whenever the connection or the program ends.
#pragma once
#include "foundation/fibers/routine.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct IInventoryManager;

namespace teams {
class Team;

class FoundingPrice {
public:
    explicit FoundingPrice(IInventoryManager& inventory) : inventory_(inventory) {}

    // On the disk when this ends. What was noted before stays open: it may have been that one.
    Routine Note(std::string teamName, std::string owner, int coins);
    // The team is there: the first who knows takes the price, and what follows finds nothing.
    void Take(const std::string& owner, const std::string& teamId);
    // Founding has ended. What was surely refused costs nothing; else it stays open.
    void End(const std::string& owner, bool wasRefused);

    // What the service tells of the player's team. That there is none counts only if nobody has
    // begun or ended founding one since it was asked.
    using Moment = int;
    Moment Now() const { return moment_; }
    void OnTeamTold(const Team& team, const std::string& profileId, Moment asked);

private:
    struct Price {
        std::string TeamName, Owner;
        int Coins = 0;
        void Members(MemberList& m) {
            m("name", TeamName);
            m("owner", Owner);
            m("coins", Coins);
        }
    };
    struct Noted {
        std::vector<Price> Open;  // the latest is the last
        std::string PaidTeam;     // its id: nobody pays for it twice
        void Members(MemberList& m) {
            m("open", Open);
            m("paid", PaidTeam);
        }
    };
    std::vector<Price> OpenOf(const std::string& owner) const;
    void Pay(const Price& price, const std::string& teamId);
    void Forget(const std::string& owner);

    IInventoryManager& inventory_;
    PlayerPrefsSignedString slot_{"Team", "Founding"};
    LocalStorageJSONObject<Noted> storage_{slot_};
    int founding_ = 0;
    Moment moment_ = 0;
};
}  // namespace teams
