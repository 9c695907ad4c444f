#include "EmailSubscription.h"

#include "boot/constants/IConstantsProvider.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/OutreachRecords.h"
#include "cloud/requests/SharedRecords.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "level/next/IMainProgressionModel.h"
#include "persistence/settings/IUserSettings.h"
#include "story/episodes/IEndOfStory.h"
#include "ui/languages/L.h"
#include "ui/languages/LanguageCode.h"

#include <algorithm>

void EmailSubscriptionPersistableState::MergeFromOther(
    const EmailSubscriptionPersistableState& newest,
    const EmailSubscriptionPersistableState* last) {
    for (const auto* const other : {&newest, last}) {
        if (!other) continue;
        HasSubscribed |= other->HasSubscribed;
        UserChosenDontAskAgain |= other->UserChosenDontAskAgain;
        LastLevelUserPrompted = std::max(LastLevelUserPrompted, other->LastLevelUserPrompted);
    }
}

bool EmailValidator::IsValid(std::string_view emailAddress) {
    emailAddress = TrimBlanks(emailAddress);
    const std::size_t at = emailAddress.find('@');
    return CountLetters(emailAddress) >= 5 && at != emailAddress.npos && at > 0 &&
           emailAddress.contains('.');
}

// ---------------------------------------------------------------- the player's answers
std::shared_ptr<EmailSubscriptionPersistableState> EmailSubscriptionModel::State() const {
    return services_.userSettings.GetSettings<EmailSubscriptionPersistableState>();
}

void EmailSubscriptionModel::SetUserChosenDontAskAgain(bool dontAskAgain) {
    if (State()->UserChosenDontAskAgain == dontAskAgain) return;
    State()->UserChosenDontAskAgain = dontAskAgain;
    services_.userSettings.SaveLocalSettings();
}

void EmailSubscriptionModel::SetLastLevelPrompted(int levelIndex) {
    State()->LastLevelUserPrompted = levelIndex;
    services_.userSettings.SaveLocalSettings();
}

bool EmailSubscriptionModel::ShouldPromptUser() const {
    const auto state = State();
    const auto config = services_.config.Get();
    const int progress = services_.progression.GetProgress();
    if (state->HasSubscribed || state->UserChosenDontAskAgain) return false;
    if (config->RequireEOCBeforePrompt && !services_.endOfStory.IsAtEndOfStoryContent())
        return false;
    if (progress < config->PromptAtLevel) return false;
    if (state->LastLevelUserPrompted < 0) return true;
    return config->RepeatPromptEveryNLevels >= 1 &&
           progress - state->LastLevelUserPrompted >= config->RepeatPromptEveryNLevels;
}

// ---------------------------------------------------------------- subscribing
std::optional<GameItemsPackage> EmailSubscriptionModel::GetNextReward() const {
    return HasUserSubscribed() ? std::nullopt : services_.config.Get()->SubscriptionReward;
}

std::string EmailSubscriptionModel::GetFormattedListName(const std::string& listName) const {
    return ToLower(Format("{0}_{1}_{2}",
                          services_.constants.GetConstantValue("GAME_ID").value_or(""), listName,
                          NameOfChoice(L::CurrentLanguageCode())));
}

Routine EmailSubscriptionModel::Send(std::string emailAddress,
                                     EnumeratorResult<bool> success) const {
    auto request = services_.requests.Create(
        Endpoints::EmailSubscriptionsSubscribe,
        {.ListName = GetFormattedListName(services_.config.Get()->ListName),
         .ContactEmail = std::move(emailAddress)},
        RequestPriority::Interactive);
    co_yield request.Execute();
    success.value = request.GetResponse().WasSuccessful();
}

Routine EmailSubscriptionModel::TrySubscribeUser(std::string emailAddress,
                                                 EnumeratorResult<EmailSubscriptionResult> result) {
    result.value = {};
    if (!EmailValidator::IsValid(emailAddress)) co_return;
    const EnumeratorResult<bool> success;
    co_yield Send(std::string(TrimBlanks(emailAddress)), success);
    if (!success) co_return;
    result.value = {.Success = true, .Reward = GetNextReward()};
    State()->HasSubscribed = true;
    services_.userSettings.SaveLocalSettings();
}
