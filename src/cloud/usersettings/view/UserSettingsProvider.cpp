#include "UserSettingsProvider.h"

#include "cloud/accounts/IAccount.h"
#include "economy/items/InventoryService.h"
#include "foundation/records/json_serializer.h"
#include "level/next/MainProgressionModel.h"
#include "liveops/outreach/IStoreLauncher.h"
#include "persistence/device/ISystemInfo.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

namespace {
// Returns a default section if there is none in the table.
template <class Section> Section ReadSection(const Json& table, std::string_view key) {
    const Json* const found = table.Find(key);
    return found ? JsonSerializer::HashtableToObject<Section>(*found).value_or(Section())
                 : Section();
}
}  // namespace

SettingsState UserSettingsProvider::StateOf(const Json& privateSettings) {
    const auto inventory = ReadSection<Inventory::PersistableState>(privateSettings, "in");
    const auto progression =
        ReadSection<MainProgressionModel::PersistableState>(privateSettings, "userProgression");
    const auto amount = [&](const char* item) {
        const auto found = inventory.items.find(item);
        return found == inventory.items.end() ? 0 : found->second;
    };
    return {.GameCurrency = amount("Coin"),
            .StoryCurrency = amount("star"),
            .Level = progression.progress,
            .Bomb = amount("BoosterBomb"),
            .Rocket = amount("BoosterRocket"),
            .Magic = amount("BoosterMagic"),
            .Lives = amount("Life")};
}

void UserSettingsProvider::ShowIncompatibilityInfo(
    std::optional<std::string> minCompatibleVersion) {
    state_ = {true, std::move(minCompatibleVersion)};
}

// ---------------------------------------------------------------- another player's progress
On UserSettingsProvider::SetAskedUntilExit() {
    isPlayerAsked_ = true;
    return OnExit([this] { isPlayerAsked_ = false; });
}

// Players know all kinds of accounts by the same name, "Harbour Pass".
std::string UserSettingsProvider::ExternalAccountType() const {
    const bool isKnown =
        account_.IsLoggedInToPlatform("google") || account_.IsLoggedInToPlatform("apple");
    return isKnown ? L::Get("Harbour Pass") : L::Get("Unknown");
}

Routine UserSettingsProvider::ChooseUserSettingsForUserSwitch(
    Json localPrivateSettings, Json remotePrivateSettings,
    EnumeratorResult<LoginPickResult> result) {
    co_yield SetAskedUntilExit();
    result.value = LoginPickResult::Cancel;
    const Ref<UserSettingsSecondaryLoginView> notice = CreateView<UserSettingsSecondaryLoginView>(
        "UserSettingsProvider/UserSettingsSecondaryLoginView");
    notice->Initialize(ExternalAccountType());
    co_yield ShowUntil(viewStack_, notice, notice->ShowDiffClicked);

    const Ref<UserSettingsDiffView> comparison =
        CreateView<UserSettingsDiffView>("UserSettingsProvider/UserSettingsDiffView");
    comparison->Initialize(StateOf(localPrivateSettings), StateOf(remotePrivateSettings));
    const ViewAnswer<LoginPickResult> pick{{comparison->CloseClicked, LoginPickResult::Cancel},
                                           {comparison->ConfirmClicked, LoginPickResult::Continue}};
    co_yield ShowUntil(viewStack_, comparison, pick);
    result.value = pick.ValueOr(LoginPickResult::Cancel);
    isQuittingForNewPlayer_ = result == LoginPickResult::Continue;
}

Routine UserSettingsProvider::ShowApplicationQuitView() {
    co_yield SetAskedUntilExit();
    const Ref<ApplicationQuitView> farewell =
        CreateView<ApplicationQuitView>("UserSettingsProvider/ApplicationQuitView");
    co_yield ShowUntil(viewStack_, farewell, farewell->CloseClicked);
}

// ---------------------------------------------------------------- this version is too old
Routine IncompatibleVersionPlacement::Run(IPlacementViewMediator&) {
    if (updatePopupShownInThisSession_ || !state_.ShouldShowIncompatibleView) co_return;
    const Ref<UserSettingsIncompatibilityView> view = CreateView<UserSettingsIncompatibilityView>(
        "UserSettingsProvider/UserSettingsIncompatibilityView");
    view->Initialize(systemInfo_.GetVersionName(), state_.MinRequiredVersion.value_or("?"));
    const ViewAnswer<bool> updates{{view->CloseClicked, false}, {view->UpdateGameClicked, true}};
    co_yield ShowUntil(viewStack_, view, updates);
    updatePopupShownInThisSession_ = true;
    if (updates.ValueOr(false)) storeLauncher_.OpenCurrentStore();
}

UserSettingsProviderSystem::UserSettingsProviderSystem(IPlacementRunnableRegistry& placements,
                                                       IStoreLauncher& storeLauncher,
                                                       ISystemInfo& systemInfo, IAccount& account,
                                                       IViewStack& viewStack)
    : placement_(state_, storeLauncher, systemInfo, viewStack),
      userSettingsProvider(state_, account, viewStack) {
    placements.Register(placement_);
}
