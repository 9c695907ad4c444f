/*
 * Brings special offers to the player along two paths that meet in CreateFlow: the placements run
 * the pop-up, and a click on a side button pushes a flow onto the flow stack. Either way the
 * result is a SpecialOfferFlow, built from the same displays_, rules_ and purchases_. The
 * constructor does all the wiring, so there is no separate start call. It also adds console
 * commands, which switch the screens, inspect one offer or fill the right column.
 */
#include "SpecialOffersClientSystem.h"

#include "SpecialOfferViewFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/flows/run_flow.h"
#include "foundation/text/format.h"
#include "liveops/entrypoints/FeatureSideButtons.h"
#include "liveops/offers/PriceFormatter.h"

#include <algorithm>

// Both options go to the selector in one request. An empty answer ends the routine without opening
// anything.
Routine SpecialOffersPlacementRunnable::Run(IPlacementViewMediator&) {
    using enum SpecialOfferSelectorOptions;
    const auto offer =
        selector_.GetOffer({.SelectorOption = OfferWithDeferredPurchase | ActivatedOffer});
    if (offer) co_yield RunFlow(createFlow_(*offer, FlowStartedReason::Automatic));
}

// Adds buttons without an offer, to see how many fit. They are destroyed with the view.
static void AddEmptyButtons(int buttons) {
    // The category is tested in the inner loop's condition, so other columns get no buttons. A
    // count of 0 or less adds none at all.
    for (const auto* const column :
         NodeTree::Current().Root().FindAllBelow<FeatureSideButtonContainer>())
        for (int i = 0; column->CategoryId == "Right" && i < buttons; ++i)
            Assets::Create<LumoraSpecialOfferButton>(LumoraSpecialOfferButton::path,
                                                     column->Owner());
}

// An offer without a coin price passes 0 as its coin price to the formatter.
static std::string PriceText(const SpecialOffer& offer, const IProducts& products) {
    return PriceFormatter(products).GetPrice(offer.GetType(), offer.GetIAPIdentifierNow(),
                                             offer.GetCoinPriceNow().value_or(0));
}

// Members are initialized in the order the header declares them, whatever the order here. clicked_
// connects to buttons_.Clicked, so it must stay declared after buttons_. Several callbacks capture
// this, so the object must stay at its address while they can still be called.
SpecialOffersClientSystem::SpecialOffersClientSystem(const AvailableSpecialOffers& offers,
                                                     SpecialOfferSelector& selector,
                                                     const SpecialOfferDisplays& displays,
                                                     const SpecialOfferRules& rules,
                                                     const SpecialOfferEntryPoints& entries,
                                                     Commands& commands)
    : displays_(displays),
      rules_(rules),
      purchases_(displays, rules),
      popUp_(selector, [this](const auto& offer, auto why) { return CreateFlow(offer, why); }),
      buttons_(offers, entries.features, entries.pictureEvents, entries.sideButtons,
               entries.sideButtonsRefresher),
      clicked_(buttons_.Clicked.Connect([this, &flows = entries.flowStack](const auto& offer) {
          // Ignores a click while an offer's flow is in the stack, so a quick second click can't
          // open another one on top.
          if (!flows.IsFlowInStack<SpecialOfferFlow>())
              flows.Push(CreateFlow(offer, FlowStartedReason::UserClick));
      })) {
    entries.placements.Register(popUp_);
    // displays_ is a const copy, but its views member refers to a factory kept elsewhere. The
    // choice therefore changes that shared factory.
    commands.Add("SpecialOffers.Views",
                 "Shows offers on the game's own screens or on the toolkit's, for this run",
                 {{"whose"}}, [this](SpecialOfferViews whose) { displays_.views.views = whose; });
    commands.Add("SpecialOffers.Goods",
                 "Prints what an offer costs, and shows a view with its contents",
                 {{"analyticsId"}}, [this, &offers, &commands](std::string id) {
                     // Asks for the offers when the command runs, not when it is added. The local
                     // variable keeps the list alive while the iterator found in it is used.
                     const auto all = offers.GetAllOffers();
                     const auto offer = std::ranges::find(all, id, &SpecialOffer::GetAnalyticsId);
                     // The id must match exactly. A failure returns here, before a price is
                     // printed or a view is shown.
                     if (offer == all.end())
                         return commands.Fail(Format("There is no offer \"{0}\"", id));
                     PrintLine("price " + PriceText(*offer, rules_.products));
                     displays_.views.ShowRewards(offer->GetReward());
                 });
    commands.Add("SpecialOffers.AddButtons",
                 "Adds this many buttons without an offer to the right column", {{"buttons"}},
                 [](int buttons) { AddEmptyButtons(buttons); });
}

std::shared_ptr<IFlow> SpecialOffersClientSystem::CreateFlow(const SpecialOffer& offer,
                                                             FlowStartedReason reason) {
    // The reason tells the flow whether the pop-up (Automatic) or a button (UserClick) opened it.
    return std::make_shared<SpecialOfferFlow>(displays_, rules_, purchases_, offer, reason);
}
