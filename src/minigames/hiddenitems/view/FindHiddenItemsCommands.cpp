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
    : commands_(commands), services_(services), progression_(progression) {
    commands_.Add("FindHiddenItems.SetTier", "Sets the current Tier Number", {{"tierNumber"}},
                  [this](int tierNumber) { SetTier(tierNumber); });
    commands_.Add("FindHiddenItems.SetCurrencyAmount",
                  "Sets the current amount of obstacle remover item", {{"amount"}},
                  [this](int amount) {
                      if (amount < 0) return commands_.Fail("The amount must be 0 or more");
                      services_.inventory.Set(InventoryItem::FindHiddenItemsObstacleRemover, amount,
                                              "hidden-items-cheat");
                  });
    commands_.Add("FindHiddenItems.CanShowPreview", "Prints whether the attic opens soon",
                  [&preview] { PrintLine(preview.CanShowPreview() ? "yes" : "no"); });
    AddPlayCommands();
}

void FindHiddenItemsCommands::AddPlayCommands() {
    commands_.Add("FindHiddenItems.Print",
                  "Prints the run, its brooms and chests, and the current board",
                  [this] { Print(); });
    commands_.Add("FindHiddenItems.Sweep", "Clears a heap, as a tap does", {{"x"}, {"y"}},
                  [this](int x, int y) { FailIfAny(services_.play.Sweep(x, y)); });
    commands_.Add("FindHiddenItems.Claim", "Opens the chest of a tier", {{"tierNumber"}},
                  [this](int tierNumber) { FailIfAny(services_.play.Claim(tierNumber - 1)); });
}

void FindHiddenItemsCommands::FailIfAny(const std::string& problem) const {
    if (!problem.empty()) commands_.Fail(problem);
}

void FindHiddenItemsCommands::SetTier(int tierNumber) const {
    if (!services_.activator.IsActive()) return commands_.Fail("The attic is closed now");
    progression_.SetCurrentTierIndex(tierNumber - 1);
}

void FindHiddenItemsCommands::Print() const {
    if (!services_.activator.IsActive()) return PrintLine("run none");
    constexpr const char* states[] = {"locked", "claimable", "claimed"};
    const int tiers = services_.rewards.TierCount(),
              tier = services_.progression.CurrentTierIndex();
    PrintLine(Format("run {0} {1}", services_.activator.FeatureInstanceId(),
                     services_.activator.GetSecondsLeft()));
    PrintLine(tier < tiers ? Format("tier {0} of {1}", tier + 1, tiers) : "tier done");
    PrintLine(Format("brooms {0}",
                     services_.inventory.GetAmount(InventoryItem::FindHiddenItemsObstacleRemover)));
    for (const FindHiddenItemsReward& reward :
         ListRewards(services_.rewards, services_.progression))
        PrintLine(Format("reward {0} {1}", reward.TierIndex + 1, states[int(reward.Availability)]));
    PrintGameboard();
}

void FindHiddenItemsCommands::PrintGameboard() const {
    const IFindHiddenItemsGameboard* const board = services_.play.OpenGameboard();
    if (!board) return;
    PrintLine(Format("covers {0}", services_.play.HeapsLeft()));
    for (const HiddenItemData& item : board->EnumerateHiddenItemData())
        PrintLine(Format("item {0} {1} {2} {3} {4} {5}", item.id, item.x, item.y, item.width,
                         item.height, board->IsFound(item) ? "found" : "hidden"));
}
