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

    // On the disk when this ends.
    Routine Note(std::string teamName, std::string owner, int coins);
    // The team is there: the first who knows takes the price, and what follows finds nothing.
    void Take();
    // Nobody is founding any more. What was refused costs nothing; without an answer it stays open.
    void End(bool wasRefused);
    bool IsFounding() const { return isFounding_; }
    // What the service tells of the player's team. Only what was asked when nobody was founding can
    // say that there is none.
    void OnTeamTold(const Team& team, const std::string& profileId, bool isFinal);

private:
    struct Noted {
        std::string TeamName, Owner;  // empty: nothing is open
        int Coins = 0;
        void Members(MemberList& m) {
            m("name", TeamName);
            m("owner", Owner);
            m("coins", Coins);
        }
    };
    void Forget() { storage_.Save({}); }

    IInventoryManager& inventory_;
    PlayerPrefsSignedString slot_{"Team", "Founding"};
    LocalStorageJSONObject<Noted> storage_{slot_};
    bool isFounding_ = false;
};
}  // namespace teams
