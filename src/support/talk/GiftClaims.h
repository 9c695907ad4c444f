// Gifts on their way from support to the player. Each claim is saved before it is sent, and
// repeated until it succeeds or the service doesn't have the message any more. It is marked as
// given in the frame in which the player gets the gift. Claims aren't part of the player's
// document, so an older save can't bring them back.
#pragma once
#include "SupportCloud.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <map>

struct ILocalDataCache;

namespace support {
class GiftClaims {
public:
    GiftClaims(SupportCloud& cloud, IConversations& conversations, const ILocalDataCache& player)
        : cloud_(cloud), conversations_(conversations), localData_(player) {}

    // Returns the gifts in the message that the player can claim. The rest stays with the service:
    // ads are switched off with the next load, and a later version may support more kinds of gifts.
    std::vector<std::string> FindClaimable(const Message& message) const;
    void AddClaims(const std::vector<Message>& messages);
    // Sends all claims once they are saved. If something fails, errors gets texts for the player.
    Routine SendClaims(EnumeratorResult<std::vector<std::string>> errors);
    bool HasOpenClaims() const { return !claims_.Open.empty(); }
    bool HasClaimedGifts() const { return !claimedGifts_.empty(); }
    // Gives the player the gifts from all claims that have been answered. Returns false if there is
    // nothing to show.
    bool GiveClaimedGifts();

private:
    struct Claim {
        std::string MessageId;
        std::vector<std::string> Names;
        void Members(MemberList& m) {
            m("message", MessageId);
            m("names", Names);
        }
    };
    struct Claims {
        std::vector<Claim> Open, Given;
        void Members(MemberList& m) {
            m("open", Open);
            m("given", Given);
        }
    };
    bool IsGiven(const std::string& messageId, const std::string& name) const;
    void AddClaim(const Message& message);
    Routine SendClaim(Claim claim, EnumeratorResult<std::vector<std::string>> errors);
    void RemoveClaim(const std::string& messageId);
    void MarkAsGiven(Claim claim);

    SupportCloud& cloud_;
    IConversations& conversations_;
    const ILocalDataCache& localData_;
    PlayerPrefsSignedString slot_{"UserSupport", "Claims"};
    LocalStorageJSONObject<Claims> storage_{slot_};
    Claims claims_ = storage_.Load();
    std::map<std::string, std::vector<ItemAmount>> claimedGifts_;  // by message
    bool isSending_ = false;
};
}  // namespace support
