// What the members of the player's team say, and what they ask each other for. The service keeps
// it; the game has what it has fetched in this run, and asks for more while the window is open.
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

using Message = RequestChatMessage;  // what is only said asks for nothing

struct IChat : SynchronizerBase {
    Event<> Sent;

    // After those that wait before it, whatever becomes of the window.
    virtual void SendMessage(std::string text) = 0;
    // What the player has said and nobody has heard, once: it stands in the field again.
    virtual std::string TakeUnsent() = 0;
    virtual void KeepUnsent(const std::string& text) = 0;     // also what is only half written
    virtual std::vector<Message> GetAllMessages() const = 0;  // the oldest first
    virtual std::vector<Message> GetUnreportedMessages() const = 0;
    virtual ChatMessage GetLatestMessage() const = 0;  // without an id if there is none
    virtual int GetOnlineMembersCount() const = 0;
    // The player doesn't want to read it any more, in no later run either.
    virtual void ReportMessage(const Message& message) = 0;

    // For modules that keep messages from the player. It counts for what is fetched from now on.
    using Filter = std::function<bool(const Message& message)>;
    virtual void RegisterFilter(Filter isExcluded) = 0;
};

class Chat final : public IChat {
public:
    Chat(ITeamOperations& operations, const ITeamUserAccount& account,
         ITeamSynchronizer& synchronizer, ITeamEvents& events, IAnalytics& analytics);

    void SendMessage(std::string text) override;
    std::string TakeUnsent() override { return std::exchange(unsent_, {}); }
    void KeepUnsent(const std::string& text) override;
    std::vector<Message> GetAllMessages() const override;
    std::vector<Message> GetUnreportedMessages() const override;
    ChatMessage GetLatestMessage() const override;
    int GetOnlineMembersCount() const override { return online_; }
    void ReportMessage(const Message& message) override;
    void RegisterFilter(Filter isExcluded) override { filters_.push_back(std::move(isExcluded)); }

private:
    Routine Synchronize() override;
    Routine SendAll();
    bool IsExcluded(const Message& message) const;
    template <class T> void ShowPeopleAsNow(const std::vector<T>& news);
    void Forget();

    ITeamOperations& operations_;
    const ITeamUserAccount& account_;
    ITeamSynchronizer& synchronizer_;
    IAnalytics& analytics_;
    std::vector<Message> said_, asked_;  // as they came
    std::vector<Filter> filters_;
    int online_ = 0;
    std::deque<std::string> waiting_;  // to be sent
    std::string unsent_;
    PlayerPrefsSignedString reported_{"Team", "ReportedMessageIds"};  // "a,b"
    const Connection joined_, left_, changed_;
    Fiber sending_;
};
}  // namespace teams
