#include "SearchView.h"

#include "engine/text/normalized_names.h"
#include "mainflow/forms/GenericInputFieldsForm.h"
#include "social/teams/lists/TeamListWidget.h"
#include "ui/views/widgets/ChoiceWidgets.h"

namespace teams {
void SearchView::Members(MemberList& m) {
    m("form", form_, "With the field \"SearchText\"");
    m("search", searchButton_);
    m("hint", hint_);
    m("results", results_);
    m("list", list_);
}

void SearchView::OnFirstRun() {
    connections_.push_back(
        searchButton_->ButtonPressed.Connect([this] { ActionChosen.Raise(ScreenAction::Search); }));
    connections_.push_back(form_->InputChanged.Connect([this](const std::string&) { Refresh(); }));
    connections_.push_back(form_->Submit.Connect([this](const std::string&) {
        if (CanSearch()) ActionChosen.Raise(ScreenAction::Search);
    }));
    Refresh();
}

std::string SearchView::TypedText() const { return form_->GetValues()["SearchText"]; }

bool SearchView::CanSearch() const {
    constexpr int fewestLetters = 3;  // players read this number in SearchView.json
    return ReadingLength(TypedText()) >= fewestLetters;
}

void SearchView::Refresh() const {
    CanSearch() ? searchButton_->EnableButton() : searchButton_->DisableButton();
}

void SearchView::ShowSearching() const {
    hint_->SetActive(false);
    results_->SetActive(true);
    list_->ShowLoadingGraphics();
}

void SearchView::ShowSearchResults(const std::string& whyEmpty) const {
    list_->HideLoadingGraphics(whyEmpty);
}
}  // namespace teams
