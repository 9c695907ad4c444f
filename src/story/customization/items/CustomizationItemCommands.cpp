/*
 * Adds console commands for changing the player's items and for printing an offer. The
 * constructors register lambdas that keep this object and partly the command registry by
 * reference, so both must exist as long as the commands can run. The commands for amounts all end
 * in SetAmount, which goes through the whole item collection. Customization.Offer takes the path
 * from an id to its customizable, sorts the variations and has Describe turn each visible one into
 * a line of text.
 */
#include "CustomizationItemCommands.h"

#include "CustomizationItemAvailability.h"
#include "CustomizationItemVariationSorter.h"
#include "IAppliedItemsModel.h"
#include "ICustomizationItemRetriever.h"
#include "ICustomizationItemsModel.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/customizables/CustomizationItemDatabase.h"
#include "story/customization/choosing/IChoosableCustomizable.h"
#include "story/customization/choosing/IVariationSorter.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/customization/outfits/IOutfitsCustomizationModel.h"

#include <algorithm>
#include <climits>
#include <set>

// ---------------------------------------------------------------- what the player owns
bool CustomizationItemCommands::SetAmount(const Fits& fits, int amount, int most) const {
    // Counts the items that fit, whether or not their amount really changes. If 5 items fit and
    // "most" is 2, the count reaches 2 after the second item and the loop ends.
    int count = 0;
    for (const CustomizationItem* const item : itemCollection_.GetAllItems()) {
        if (!fits(*item)) continue;
        services_.customizationItemsModel.SetAmount(item->id, amount);
        if (++count >= most) break;
    }
    return count > 0;
}

CustomizationItemCommands::CustomizationItemCommands(
    Commands& commands, const CustomizationItemServices& services,
    const ICustomizationItemCollection& itemCollection)
    : services_(services), itemCollection_(itemCollection) {
    commands.Add("AppliedItemsModel.Clear", "Marks all items as never used",
                 [this] { services_.appliedItemsModel.Clear(); });
    // The flag has no effect on ApplyCustomizationItemFlowFactory, which confirms at once without
    // reading it.
    commands.Add("AppliedItemsModel.ClearWarning",
                 "Lets the game ask again before an item is used. So far, it never asks",
                 [this] { services_.appliedItemsModel.SetIgnoreWarning(false); });
    commands.Add("CustomizationItems.Clear", "Resets all items to what players begin with",
                 [this] { services_.customizationItemsModel.Clear(); });
    commands.Add(
        "CustomizationItems.SetAmountForAll", "Sets the amount of every item", {{"amount"}},
        [this](int amount) { SetAmount([](const auto&) { return true; }, amount, INT_MAX); });

    // Each command selects items by their name, by a tag or by their type.
    using Names = std::vector<std::string> (*)(const CustomizationItem&);
    // Each row yields a SetAmountFrom command, and an UnlockWith command too if canUnlock is true,
    // so these three rows make 3 + 2 = 5 commands. The lambdas in the rows must not capture
    // anything, otherwise they don't convert to the function pointer.
    const struct {
        const char *what, *argument;
        Names names;
        bool canUnlock;
    } ways[] = {
        {"Name", "name", [](const auto& item) { return std::vector{item.name}; }, false},
        {"Tag", "tag", [](const auto& item) { return item.tags; }, true},
        {"Type", "type", [](const auto& item) { return std::vector{item.Domain()}; }, true},
    };
    for (const auto& way : ways) {
        // Copies the function pointer, because the table is gone when the command runs. Each call
        // reads the collection again and so includes providers registered since. The set sorts the
        // names and drops duplicates: a tag on three items is listed once.
        const auto known = [this, names = way.names] {
            std::set<std::string> all;
            for (const CustomizationItem* const item : itemCollection_.GetAllItems())
                for (std::string& name : names(*item)) all.insert(std::move(name));
            return std::vector(all.begin(), all.end());
        };
        // The row is captured by value for the same reason, as this lambda lives on in the
        // commands.
        const auto set = [this, &commands, way](const std::string& wanted, int amount, int most) {
            // Capturing by reference is enough here, since SetAmount has finished with the
            // predicate when it returns.
            const auto fits = [&](const CustomizationItem& item) {
                return std::ranges::count(way.names(item), wanted) > 0;
            };
            if (!SetAmount(fits, amount, most))
                commands.Fail(Format("No item has the {0} \"{1}\"", way.argument, wanted));
        };
        commands.Add(std::string("CustomizationItems.SetAmountFrom") + way.what,
                     Format("Sets the amount of all items with this {0}", way.argument),
                     {{way.argument, known}, {"amount"}},
                     [set](std::string wanted, int amount) { set(wanted, amount, INT_MAX); });
        // The number becomes the limit in SetAmount, and the amount is fixed at 1. This replaces
        // the old amount, so an item with 3 copies goes down to 1.
        if (way.canUnlock)
            commands.Add(
                std::string("CustomizationItems.UnlockWith") + way.what,
                Format("Sets the amount of the first items with this {0} to 1", way.argument),
                {{way.argument, known}, {"numberOfItemsToUnlock"}},
                [set](std::string wanted, int number) { set(wanted, 1, number); });
    }
}

// ---------------------------------------------------------------- what a choice offers
CustomizationOfferCommand::CustomizationOfferCommand(Commands& commands,
                                                     const OfferServices& services)
    : services_(services) {
    // The ids are collected on each call, so they match the registry's content at that time.
    const auto known = [this] {
        std::vector<std::string> ids;
        for (const auto& one : services_.items.customizablesRegistry.IterateAllCustomizables())
            ids.push_back(one->Id());
        return ids;
    };
    commands.Add("Customization.Offer",
                 "Prints what a choice would show, as GROUP VARIATION COPIES and remarks",
                 {{"id", known}}, [this, &commands](std::string id) {
                     const SharedCustomizable customizable =
                         services_.items.customizablesRegistry.TryGetCustomizableFromId(id);
                     if (!customizable)
                         return commands.Fail(Format("There is no customizable \"{0}\" here", id));
                     Print(customizable);
                 });
}

// Prints the groups in the view's order.
void CustomizationOfferCommand::Print(const SharedCustomizable& customizable) const {
    SortedVariationCollection sorted = services_.choosableCustomizableFactory.Create(customizable)
                                           ->GetSortedVariationCollection(customizable);
    const CustomizationItemAvailabilityProvider availability(services_.items);
    using Sorter = CustomizationItemVariationSorter;
    // Invisible variations are left out, so an item that isn't free and of which the player owns
    // no copy gets no line, whatever its group.
    for (const char* const group : {Sorter::character, Sorter::inventory, Sorter::shop})
        for (const SharedVariation& variation : sorted[group])
            if (availability.IsVariationVisible(customizable, variation))
                PrintLine(Format("{0} {1}", group, Describe(customizable, variation)));
}

std::string CustomizationOfferCommand::Describe(const SharedCustomizable& customizable,
                                                const SharedVariation& variation) const {
    const std::string &thing = customizable->Id(), &id = variation->Id();
    const CustomizationItem* const item =
        services_.items.customizationItemRetriever.GetCustomizationItem(*variation);
    const int copies = services_.items.availableCustomizationItemModel.GetNumAvailable(id);
    // The first two fields are always filled, so that the columns stay in place: "-" stands for an
    // empty id, and a second "-" for something that isn't an item. An unseen item "hat" with 2
    // available copies and no other remark gives "hat 2 new".
    std::string line = id.empty() ? "-" : id;
    line += item ? Format(" {0}", std::max(copies, 0)) : " -";

    // As in OnCustomizationChosen, a missing entry and an entry without a variation become the
    // same empty value.
    const OptionalId chosen =
        services_.customizationModel.TryGetVariation(thing).value_or(std::nullopt);
    // No choice is treated like an empty id, so the variation with the empty id is the one marked
    // as chosen then.
    if (chosen.value_or("") == id) line += " chosen";
    if (services_.items.appliedItemsModel.IsItemApplied(thing, id)) line += " applied";
    if (services_.items.IsPreferred(*customizable, id)) line += " preferred";
    if (!services_.items.customizationItemsModel.GetSeen(id)) line += " new";
    // An item shows a price just if it's neither free here nor has a copy left, which is when the
    // validator would run the notEnough flow. The branch for outfits uses the same condition as
    // FindConfirmFlow.
    if (item) {
        const CustomizationItemAvailabilityProvider availability(services_.items);
        if (!availability.IsVariationAvailable(customizable, variation))
            line += Format(" price={0}", services_.purchaseProvider.GetPrice(*item));
    } else if (services_.outfitsModel.IsPurchasable(id) &&
               !services_.outfitsModel.IsPurchased(id)) {
        line += Format(" price={0}", services_.outfitsModel.GetPrice(id));
    }
    return line;
}
