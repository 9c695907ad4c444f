// The chat of the player's team: messages, and requests for help. The service stores it. The game
// keeps what it has fetched since it was started, and fetches more while the team window is open.
#pragma once
#include "persistence/store/KorvanePlayerPrefs.h"
#include "social/teams/ChatMessages.h"
#include "social/teams/cloud/TeamSynchronizer.h"

#include <deque>
#include <functional>

struct IAnalytics;

namespace teams {
struct ITeamOperations;
struct ITeamUserAccount;

using Message = RequestChatMessage;  // plain messages request nothing

struct IChat : SynchronizerBase {
    Event<> Sent;

    // Sends the message after those that are still waiting, even if the window is closed.
    virtual void SendMessage(std::string text) = 0;
    // Returns the text that wasn't sent, and clears it. The caller puts it back into the input
    // field.
    virtual std::string TakeUnsentText() = 0;
    virtual void AddUnsentText(const std::string& text) = 0;  // TakeUnsentText returns it
    virtual std::vector<Message> GetAllMessages() const = 0;  // the oldest first
    virtual std::vector<Message> GetUnreportedMessages() const = 0;
    virtual ChatMessage GetLatestMessage() const = 0;  // its id is empty if there is none
    virtual int GetOnlineMembersCount() const = 0;
    // Reports the message, and hides it for good.
    virtual void ReportMessage(const Message& message) = 0;

    // For modules that hide messages from the player. Applies to messages that are fetched from now
    // on.
    using Filter = std::function<bool(const Message& message)>;
    virtual void RegisterFilter(Filter isExcluded) = 0;
};

class Chat final : public IChat {
public:
    Chat(ITeamOperations& operations, const ITeamUserAccount& account,
         ITeamSynchronizer& synchronizer, ITeamEvents& events, IAnalytics& analytics);

    void SendMessage(std::string text) override;
    std::string TakeUnsentText() override { return std::exchange(unsentText_, {}); }
    void AddUnsentText(const std::string& text) override;
    std::vector<Message> GetAllMessages() const override;
    std::vector<Message> GetUnreportedMessages() const override;
    ChatMessage GetLatestMessage() const override;
    int GetOnlineMembersCount() const override { return onlineCount_; }
    void ReportMessage(const Message& message) override;
    void RegisterFilter(Filter isExcluded) override { filters_.push_back(std::move(isExcluded)); }

private:
    Routine Synchronize() override;
    Routine SendWaitingTexts();
    bool IsExcluded(const Message& message) const;
    template <class T> void UpdatePeopleInMessages(const std::vector<T>& news);
    void Clear();

    ITeamOperations& operations_;
    const ITeamUserAccount& account_;
    ITeamSynchronizer& synchronizer_;
    IAnalytics& analytics_;
    std::vector<Message> messages_, requests_;  // in the order in which the service sends them
    std::vector<Filter> filters_;
    int onlineCount_ = 0;
    std::deque<std::string> textsToSend_;
    std::string unsentText_;
    PlayerPrefsSignedString reportedIds_{"Team", "ReportedMessageIds"};  // "a,b"
    const Connection joined_, left_, changed_;
    Fiber sending_;
};
}  // namespace teams
