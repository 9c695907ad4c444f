// The price of a new team, in coins. It's noted before the request is sent, and taken once the team
// is known to exist: from the answer, or from a later synchronisation. So nobody pays without
// getting a team, or gets one for free because the connection failed or the game was closed. If the
// player has too few coins left by then, all of them are taken.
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

    // The note is on the disk when the routine ends. Older notes are kept, because one of those
    // attempts may have worked.
    Routine SaveAttempt(std::string teamName, std::string owner, int coins);
    // Call this when the team is known to exist. Only the first call takes the price.
    void TakePrice(const std::string& owner, const std::string& teamId);
    // Call this when an attempt to found a team has ended. If the service has refused, the note is
    // deleted. Otherwise it's kept, because the team may exist.
    void EndAttempt(const std::string& owner, bool wasRefused);

    // Call OnTeamReceived with the team that the service has sent, and with CurrentMoment() from
    // before the request. If it's the new team, this takes the price. If not, it deletes the notes,
    // unless an attempt is still running or has ended since then.
    using Moment = int;
    Moment CurrentMoment() const { return moment_; }
    void OnTeamReceived(const Team& team, const std::string& profileId, Moment asked);

private:
    struct Price {
        // TeamName must be exactly what is sent, because the new team is recognised by it.
        std::string TeamName, Owner;
        int Coins = 0;
        void Members(MemberList& m) {
            m("name", TeamName);
            m("owner", Owner);
            m("coins", Coins);
        }
    };
    struct SavedState {
        std::vector<Price> Open;  // the newest is last
        std::string PaidTeamId;   // the last team that was paid for, so that nobody pays twice
        void Members(MemberList& m) {
            m("open", Open);
            m("paid", PaidTeamId);
        }
    };
    std::vector<Price> GetUnpaidPrices(const std::string& owner) const;
    void Pay(const Price& price, const std::string& teamId);
    void RemoveAttempts(const std::string& owner);

    IInventoryManager& inventory_;
    PlayerPrefsSignedString slot_{"Team", "Founding"};
    LocalStorageJSONObject<SavedState> storage_{slot_};
    int runningAttempts_ = 0;
    Moment moment_ = 0;
};
}  // namespace teams
