// The newsletter: when players are asked for their address, which addresses are accepted, and the
// reward for the first subscription.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/GameItemId.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>

struct IConstantsProvider;
struct IEndOfStoryContentReader;
struct IMainProgressionModel;
struct IRequestFactory;
struct IUserSettings;

struct EmailSubscriptionConfig {
    bool FeatureEnabled = true;
    std::string ListName;
    int PromptAtLevel = 20;               // number of levels won
    bool RequireEOCBeforePrompt = false;  // only asks players who have seen the whole story
    int RepeatPromptEveryNLevels = 20;    // below 1 means only once
    bool GiveSubscriptionReward = true;   // not used: SubscriptionReward decides
    std::optional<GameItemsPackage> SubscriptionReward;

    void Members(MemberList& m) {
        m("FeatureEnabled", FeatureEnabled);
        m("EmailListName", ListName);
        m("PromptLevel", PromptAtLevel);
        m("RequireEOCBeforePrompt", RequireEOCBeforePrompt);
        m("PromptRepeat", RepeatPromptEveryNLevels);
        m("GiveSubscriptionReward", GiveSubscriptionReward);
        m("Reward", SubscriptionReward);
    }
};

// The "EmailSubscription" section of the player's document.
struct EmailSubscriptionPersistableState {
    bool HasSubscribed = false, UserChosenDontAskAgain = false;
    int LastLevelUserPrompted = -1;  // -1 means never

    void Members(MemberList& m) {
        m("hs", HasSubscribed);
        m("dsa", UserChosenDontAskAgain);
        m("lvl", LastLevelUserPrompted);
    }
    void MergeFromOther(const EmailSubscriptionPersistableState& newest,
                        const EmailSubscriptionPersistableState* last);
};

struct EmailSubscriptionResult {
    bool Success = false;
    std::optional<GameItemsPackage> Reward;  // for the first subscription
};

// Requires an "@" (but not at the start), a dot, and at least five characters. Everything else is
// up to the mail server.
struct EmailValidator {
    static bool IsValid(std::string_view emailAddress);
};

class IEmailSubscriptionModel {
public:
    virtual ~IEmailSubscriptionModel() = default;
    virtual bool HasUserSubscribed() const = 0;
    virtual bool UserChosenDontAskAgain() const = 0;
    virtual void SetUserChosenDontAskAgain(bool dontAskAgain) = 0;
    virtual void SetLastLevelPrompted(int levelIndex) = 0;
    virtual bool ShouldPromptUser() const = 0;
    // Returns nullopt after the first subscription, or if there is no reward.
    virtual std::optional<GameItemsPackage> GetNextReward() const = 0;
    // If this succeeds, the player is marked as a subscriber when it ends. To grant the reward, do
    // so in the same frame.
    virtual Routine TrySubscribeUser(std::string emailAddress,
                                     EnumeratorResult<EmailSubscriptionResult> result) = 0;
};

class EmailSubscriptionModel : public IEmailSubscriptionModel {
public:
    struct Services {
        IUserSettings& userSettings;
        IConfigGetter<EmailSubscriptionConfig>& config;
        const IMainProgressionModel& progression;
        const IEndOfStoryContentReader& endOfStory;
        IRequestFactory& requests;
        const IConstantsProvider& constants;
    };
    explicit EmailSubscriptionModel(const Services& services) : services_(services) {}

    bool HasUserSubscribed() const override { return State()->HasSubscribed; }
    bool UserChosenDontAskAgain() const override { return State()->UserChosenDontAskAgain; }
    void SetUserChosenDontAskAgain(bool dontAskAgain) override;
    void SetLastLevelPrompted(int levelIndex) override;
    bool ShouldPromptUser() const override;
    std::optional<GameItemsPackage> GetNextReward() const override;
    Routine TrySubscribeUser(std::string emailAddress,
                             EnumeratorResult<EmailSubscriptionResult> result) override;

    std::string GetFormattedListName(const std::string& listName) const;  // "game_general_en"

private:
    std::shared_ptr<EmailSubscriptionPersistableState> State() const;
    Routine Send(std::string emailAddress, EnumeratorResult<bool> success) const;

    const Services services_;
};
