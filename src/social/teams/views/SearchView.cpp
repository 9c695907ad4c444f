#include "SearchView.h"

#include "engine/text/as_read.h"
#include "mainflow/forms/GenericInputFieldsForm.h"
#include "social/teams/lists/TeamListWidget.h"
#include "ui/views/widgets/ChoiceWidgets.h"

namespace teams {
void SearchView::Members(MemberList& m) {
    m("form", form_, "With the field \"SearchText\"");
    m("search", search_);
    m("hint", info_);
    m("results", results_);
    m("list", list_);
}

void SearchView::OnFirstRun() {
    heard_.push_back(search_->ButtonPressed.Connect([this] { Wished.Raise(Wish::Search); }));
    heard_.push_back(form_->InputChanged.Connect([this](const std::string&) { Refresh(); }));
    Refresh();
}

std::string SearchView::Typed() const { return form_->GetValues()["SearchText"]; }

void SearchView::Refresh() const {
    constexpr int fewestLetters = 3;
    LengthAsRead(Typed()) >= fewestLetters ? search_->EnableButton() : search_->DisableButton();
}

void SearchView::ShowSearching() const {
    info_->SetActive(false);
    results_->SetActive(true);
    list_->ShowLoadingGraphics();
}

void SearchView::ShowSearchResults(const std::string& whyEmpty) const {
    list_->HideLoadingGraphics(whyEmpty);
}
}  // namespace teams
