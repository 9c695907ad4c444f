#include "FindHiddenItemsClientSystem.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "minigames/hiddenitems/FindHiddenItemsActivator.h"
#include "minigames/hiddenitems/FindHiddenItemsProgression.h"
#include "minigames/hiddenitems/HiddenItemsPlay.h"

FindHiddenItemsCommands::FindHiddenItemsCommands(Commands& commands,
                                                 const FindHiddenItemsFlowServices& services,
                                                 FindHiddenItemsProgression& progression,
                                                 const FindHiddenItemsPreviewQuery& preview)
    : commands_(commands), s_(services), progression_(progression) {
    commands_.Add("FindHiddenItems.SetTier", "Sets the current Tier Number", {{"tierNumber"}},
                  [this](int tierNumber) { SetTier(tierNumber); });
    commands_.Add("FindHiddenItems.SetCurrencyAmount",
                  "Sets the current amount of obstacle remover item", {{"amount"}},
                  [this](int amount) {
                      if (amount < 0) return commands_.Fail("The amount must be 0 or more");
                      s_.inventory.Set(InventoryItem::FindHiddenItemsObstacleRemover, amount,
                                       "hidden-items-cheat");
                  });
    commands_.Add("FindHiddenItems.CanShowPreview", "Prints whether the attic opens soon",
                  [&preview] { PrintLine(preview.CanShowPreview() ? "yes" : "no"); });
    AddForPlay();
}

void FindHiddenItemsCommands::AddForPlay() {
    commands_.Add("FindHiddenItems.Print",
                  "Prints the run, its brooms and chests, and the current board",
                  [this] { Print(); });
    commands_.Add("FindHiddenItems.Sweep", "Clears a heap, as a tap does", {{"x"}, {"y"}},
                  [this](int x, int y) { Answer(s_.play.Sweep(x, y)); });
    commands_.Add("FindHiddenItems.Claim", "Opens the chest of a tier", {{"tierNumber"}},
                  [this](int tierNumber) { Answer(s_.play.Claim(tierNumber - 1)); });
}

void FindHiddenItemsCommands::Answer(const std::string& problem) const {
    if (!problem.empty()) commands_.Fail(problem);
}

void FindHiddenItemsCommands::SetTier(int tierNumber) const {
    if (!s_.activator.IsActive()) return commands_.Fail("The attic is closed now");
    progression_.SetCurrentTierIndex(tierNumber - 1);
}

void FindHiddenItemsCommands::Print() const {
    if (!s_.activator.IsActive()) return PrintLine("run none");
    constexpr const char* states[] = {"locked", "claimable", "claimed"};
    const int tiers = s_.rewards.TierCount(), tier = s_.progression.CurrentTierIndex();
    PrintLine(
        Format("run {0} {1}", s_.activator.FeatureInstanceId(), s_.activator.GetSecondsLeft()));
    PrintLine(tier < tiers ? Format("tier {0} of {1}", tier + 1, tiers) : "tier done");
    PrintLine(Format("brooms {0}",
                     s_.inventory.GetAmount(InventoryItem::FindHiddenItemsObstacleRemover)));
    for (const FindHiddenItemsReward& reward : ListRewards(s_.rewards, s_.progression))
        PrintLine(Format("reward {0} {1}", reward.TierIndex + 1, states[int(reward.Availability)]));
    PrintGameboard();
}

void FindHiddenItemsCommands::PrintGameboard() const {
    const IFindHiddenItemsGameboard* const board = s_.play.OpenGameboard();
    if (!board) return;
    PrintLine(Format("covers {0}", s_.play.HeapsLeft()));
    for (const HiddenItemData& item : board->EnumerateHiddenItemData())
        PrintLine(Format("item {0} {1} {2} {3} {4} {5}", item.id, item.x, item.y, item.width,
                         item.height, board->IsFound(item) ? "found" : "hidden"));
}
