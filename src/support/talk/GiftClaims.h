// Gifts on their way from support to the player. What is asked for is noted on the disk first and
// asked for again until there is an answer. The note goes in the same frame in which the player
// gets the gift, and stays out of the player's document: no older save brings it back.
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
        : cloud_(cloud), conversations_(conversations), player_(player) {}

    // What the player can take out of it. The rest stays with the service: ads go off with the next
    // load, and a later version may know more kinds of gifts.
    std::vector<std::string> FindOpen(const Message& message) const;
    void Note(const std::vector<Message>& messages);
    // For all that is noted, once the disk has it. What went wrong, a sentence for each message.
    Routine Ask(EnumeratorResult<std::vector<std::string>> errors);
    bool IsWaiting() const { return !claims_.Open.empty(); }
    bool HasAnswers() const { return !answers_.empty(); }
    // Gives the player what has been answered. False if there is nothing to see of it.
    bool Take();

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
    void NoteOne(const Message& message);
    Routine AskFor(Claim claim, EnumeratorResult<std::vector<std::string>> errors);
    void Forget(const std::string& messageId);
    void Remember(Claim claim);

    SupportCloud& cloud_;
    IConversations& conversations_;
    const ILocalDataCache& player_;
    PlayerPrefsSignedString slot_{"UserSupport", "Claims"};
    LocalStorageJSONObject<Claims> storage_{slot_};
    Claims claims_ = storage_.Load();
    std::map<std::string, std::vector<ItemAmount>> answers_;  // by message
    bool isAsking_ = false;
};
}  // namespace support
