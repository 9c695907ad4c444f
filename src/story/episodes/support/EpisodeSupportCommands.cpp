#include "EpisodeSupportCommands.h"

#include "EpisodeProgressionUnlocker.h"
#include "economy/items/InventoryItem.h"
#include "foundation/console/commands.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "story/episodes/IEndOfStory.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/EpisodeOrderConfigGetter.h"
#include "story/episodes/model/IEpisodeDatabase.h"
#include "story/episodes/model/IEpisodeEvents.h"
#include "story/repairs/IStoryReloader.h"
#include "story/tasks/level/StoryCurrency.h"

#include <algorithm>

static Routine WaitForReload(const IStoryReloader* reloader) {
    while (reloader->IsBusy()) co_yield NextStep;
}

EpisodeProgressionConsoleCommands::EpisodeProgressionConsoleCommands(
    Commands& commands, IEpisodeProgressionUnlocker& progressionUnlocker,
    const IStoryReloader& storyReloader) {
    commands.Add("EpisodeProgression.Set",
                 "Completes this many episodes from the start, and resets all others",
                 {{"episodeProgressionIndex"}}, [&](int episodeProgressionIndex) {
                     progressionUnlocker.UnlockFromProgressionIndex(episodeProgressionIndex);
                     return WaitForReload(&storyReloader);
                 });
}

// ---------------------------------------------------------------- the order
EpisodeOrderConsoleCommands::EpisodeOrderConsoleCommands(
    Commands& commands, EpisodeOrderConfigGetter& episodeOrderConfigGetter,
    const IEpisodeDatabase& episodeDatabase, IEpisodeEvents& episodeEvents)
    : commands_(commands),
      episodeOrderConfigGetter_(episodeOrderConfigGetter),
      episodeDatabase_(episodeDatabase),
      episodeEvents_(episodeEvents) {
    const auto all = [this] { return AllIds(); };
    const auto ordered = [this] {
        std::vector<std::string> ids;
        for (const EpisodeGroup& group : episodeOrderConfigGetter_.TestConfig().orderedEpisodeIds)
            ids.insert(ids.end(), group.begin(), group.end());
        return ids;
    };
    commands.Add("EpisodeOrder.EnableCustom", "Lets episodes open in an order that can be edited",
                 [this] { Enable(true); });
    commands.Add("EpisodeOrder.DisableCustom", "Lets episodes open in their real order again",
                 [this] { Enable(false); });
    commands.Add("EpisodeOrder.MoveToFront",
                 "Makes an episode the first in the custom order, and removes others of its group",
                 {{"episodeId", all}},
                 [this](const std::string& episodeId) { Move(episodeId, Where::Front); });
    commands.Add("EpisodeOrder.MoveToBack",
                 "Makes an episode the last in the custom order, and removes others of its group",
                 {{"episodeId", all}},
                 [this](const std::string& episodeId) { Move(episodeId, Where::Back); });
    commands.Add("EpisodeOrder.Add", "Adds an episode at the end of the custom order",
                 {{"episodeId", all}}, [this](const std::string& episodeId) { Add(episodeId); });
    commands.Add("EpisodeOrder.Remove", "Removes an episode and its group from the custom order",
                 {{"episodeId", ordered}}, [this](const std::string& episodeId) {
                     if (Remove(episodeId)) episodeEvents_.EpisodeModelChanged.Raise();
                 });
    commands.Add("EpisodeOrder.DisplayOrder", "Prints the order that is used right now",
                 [this] { PrintLine(Order()); });
}

std::vector<std::string> EpisodeOrderConsoleCommands::AllIds() const {
    std::vector<std::string> ids;
    for (const Episode& episode : episodeDatabase_.Episodes()) ids.push_back(episode.id);
    return ids;
}

void EpisodeOrderConsoleCommands::Enable(bool custom) {
    episodeOrderConfigGetter_.testEnabled = custom;
    episodeEvents_.EpisodeModelChanged.Raise();
}

void EpisodeOrderConsoleCommands::Move(const std::string& episodeId, Where where) {
    if (!Remove(episodeId)) return;
    auto& groups = episodeOrderConfigGetter_.TestConfig().orderedEpisodeIds;
    groups.insert(where == Where::Front ? groups.begin() : groups.end(), {episodeId});
    episodeEvents_.EpisodeModelChanged.Raise();
}

void EpisodeOrderConsoleCommands::Add(const std::string& episodeId) {
    if (!std::ranges::count(AllIds(), episodeId))
        return commands_.Fail("There is no episode " + episodeId);
    episodeOrderConfigGetter_.TestConfig().orderedEpisodeIds.push_back({episodeId});
    episodeEvents_.EpisodeModelChanged.Raise();
}

bool EpisodeOrderConsoleCommands::Remove(const std::string& episodeId) {
    auto& groups = episodeOrderConfigGetter_.TestConfig().orderedEpisodeIds;
    const auto found = std::ranges::find_if(groups, [&](const EpisodeGroup& group) {
        return std::ranges::count(group, episodeId) > 0;
    });
    if (found == groups.end()) {
        commands_.Fail("The custom order has no episode " + episodeId);
        return false;
    }
    groups.erase(found);
    return true;
}

std::string EpisodeOrderConsoleCommands::Order() const {
    std::string order = episodeOrderConfigGetter_.testEnabled ? "Now using custom order: "
                                                              : "Now using cloud order:";
    bool isFirst = true;
    for (const EpisodeGroup& group : episodeOrderConfigGetter_.Get()->orderedEpisodeIds) {
        if (!std::exchange(isFirst, false)) order += " -> ";
        order += '[';
        for (std::size_t i = 0; i < group.size(); ++i) order += (i ? ", " : "") + group[i];
        order += ']';
    }
    return order;
}

// ---------------------------------------------------------------- what is left
EndOfContentConsoleCommands::EndOfContentConsoleCommands(
    Commands& commands, ITotalStoryCurrencyCostCalculator& totalStoryCurrencyCostCalculator,
    const IEndOfStoryContentReader& endOfStoryContentReader,
    const IEnoughStoryCurrencyReader& enoughStoryCurrencyReader) {
    commands.Add("EndOfContent.ShowInfo", "Prints what the story costs, and what is left", [&] {
        GameItemId currency;
        FromText(InventoryItem::StoryCurrency, currency);
        const int totalCost =
            totalStoryCurrencyCostCalculator.CalculateTotalCost()->FindAmountOf(currency);
        const int totalCompletedCost =
            totalStoryCurrencyCostCalculator.CalculateTotalCompletedCost()->FindAmountOf(currency);
        const auto word = [](bool value) { return value ? "True" : "False"; };
        const std::string info = Format(
            "totalCost: {0} \ntotalCompletedCost: {1} \nneededStoryCurrency: {2} "
            "\nisAtEndOfStoryContent: {3} \nhasEnoughStoryCurrency: {4}",
            totalCost, totalCompletedCost, totalCost - totalCompletedCost,
            word(endOfStoryContentReader.IsAtEndOfStoryContent()),
            word(enoughStoryCurrencyReader.HasEnoughStoryCurrency()));
        constexpr LogCategory endOfContent{"EndOfContent"};
        Log::Info(endOfContent, "{0}", info);
        PrintLine(info);
    });
}
