#include "TabSets.h"

#include "engine/assets/asset_loader.h"
#include "engine/node/template_path.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

namespace teams {
const TeamTab& TabFactoryRegistry::GetForContentIdentifier(std::string_view identifier) const {
    const auto found = std::ranges::find(tabs_, identifier, &TeamTab::identifier);
    if (found == tabs_.end())
        throw std::logic_error(
            Format("No tab factory supports content with identifier '{0}'.", identifier));
    return *found;
}

// ---------------------------------------------------------------- buttons
void TabButton::Members(MemberList& m) {
    m("active", active_);
    m("inactive", inactive_);
}

void TabButton::Actions(ActionList& a) {
    a("PressRegistered", [this] { Pressed.Raise(); });
}

void TabButton::SetActive(bool active) const {
    active_->SetActive(active);
    inactive_->SetActive(!active);
}

// ---------------------------------------------------------------- the set
void TabSetWidget::Members(MemberList& m) {
    m("contents", identifiers_);
    m("default", default_, "Identifier of the tab that is shown first. By default, the first tab");
    m("contentParent", contentParent_);
    m("buttons", buttons_);
}

void TabSetWidget::Inject(ITabFactoryRegistry& tabs, ITeamTabEvents& events) {
    registry_ = &tabs;
    events_ = &events;
    for (const std::string& identifier : identifiers_) AddTab(identifier);
    SwitchTab(default_.empty() ? identifiers_.at(0) : default_);
}

void TabSetWidget::AddTab(const std::string& identifier) {
    const TeamTab& kind = registry_->GetForContentIdentifier(identifier);
    TabButton& button = Assets::Create<TabButton>(kind.button, *buttons_);
    Node& node = button.Owner();
    node.name = Format("{0}. {1}", tabs_.size(), node.name);
    tabs_.push_back({identifier, button, {}, button.Pressed.Connect([this, identifier] {
                         SwitchTab(identifier);
                     })});
}

void TabSetWidget::SwitchTab(const std::string& identifier) {
    for (const Tab& tab : tabs_)
        if (tab.content) tab.content->SetActive(false);
    for (Tab& tab : tabs_) {
        const bool isShown = tab.identifier == identifier;
        tab.button->SetActive(isShown);
        if (!isShown) continue;
        if (!tab.content)
            tab.content = *TemplatePath(registry_->GetForContentIdentifier(identifier).content)
                               .Copy(*contentParent_);
        tab.content->SetActive(true);
    }
    events_->TabContentShown.Raise(identifier);
}
}  // namespace teams
