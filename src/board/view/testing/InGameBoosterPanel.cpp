/*
 * Makes a button for each booster type and runs the chosen booster on a fiber that OnUpdate steps
 * by hand. Choosing a booster stores its name, and the label asks for a tap as long as that name
 * is set. The result callbacks clear it, and so does the end of the fiber. Show then derives the
 * visible state from the fiber, the name and the booster utility in each update.
 */
#include "InGameBoosterPanel.h"

#include "engine/assets/asset_loader.h"
#include "engine/canvas/button.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"
#include "ui/views/masks/ITutorialHighlightElement.h"

void InGameBoosterPanel::Members(MemberList& m) {
    m("list", list_);
    m("pendingLabel", pendingLabel_);
    m("buttonTemplate", buttonTemplate_);
}

void InGameBoosterPanel::Initialize(IBoosterUtility* boosterUtility) {
    boosterUtility_ = boosterUtility;
    // A null utility and an empty list both hide the panel. The offers then stay empty, so Show
    // never reaches the null pointer.
    Owner().SetActive(boosterUtility && !boosterUtility->AllBoosterTypes().empty());
    if (!Owner().ActiveSelf()) return;
    const auto& ids = boosterUtility->AllBoosterTypes();
    // Types and names are parallel lists: the name at i belongs to the type at i.
    for (std::size_t i = 0; i < ids.size(); ++i)
        AddBoosterButton(ids[i], boosterUtility->AllBoosterNames().at(i));
    Show();
}

void InGameBoosterPanel::AddBoosterButton(const std::string& id, const std::string& name) {
    auto& button = Assets::Create<Button>(buttonTemplate_, list_->Owner());
    button.Owner().name = name;
    button.Owner().SetLayerRecursively(Owner().layer);
    if (auto* const highlight = button.Owner().FindBelow<ITutorialHighlightElement>())
        highlight->SetElementID(id);
    // The handler copies id and name, because it runs long after the references passed to this
    // call.
    offers_.push_back({id, name, button, *button.Owner().FindBelow<Text>(),
                       button.Clicked.Connect([this, id, name] { Choose(id, name); })});
}

void InGameBoosterPanel::Choose(const std::string& id, const std::string& name) {
    // Set before the booster starts, so that a callback from it clears this name and isn't
    // overwritten by it.
    pendingBooster_ = name;
    boosterUtility_->TriggerBoosterFlowStarted();
    boosterFiber_.Start(boosterUtility_->TryPlaceAndRunBooster(id, *this));
}

void InGameBoosterPanel::OnUpdate() {
    // Also clears the name of a booster that ended without calling back.
    if (!boosterFiber_.Step()) pendingBooster_.clear();
    Show();
}

// While a booster runs, the list is invisible but keeps its space, so that the board doesn't move.
void InGameBoosterPanel::Show() {
    list_->touch = boosterFiber_.IsTerminated();
    list_->alpha = list_->touch ? 1 : 0;
    pendingLabel_->Owner().SetActive(!pendingBooster_.empty());
    if (!pendingBooster_.empty()) pendingLabel_->Set("Tap to a piece to use " + pendingBooster_);
    for (const Offer& offer : offers_) {
        offer.button->SetUsable(boosterUtility_->IsBoosterAllowed(offer.id));
        offer.label->Set((boosterUtility_->IsBoosterFree(offer.id) ? "FREE " : "") + offer.name);
    }
}
