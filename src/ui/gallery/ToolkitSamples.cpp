/*
 * Fills toolkit lists, a form and a picker whenever their view is about to appear. In the long
 * list, each row's button sends Pick to the view, which shows the event's payload. The form calls
 * Check on submitting, and it either shows an error or closes the view with the result. The last
 * view copies number cells into its picker, grid and column, while its endless list asks for its
 * rows through FillCellWithData.
 */
#include "ToolkitSamples.h"

#include "service/People.h"
#include "ui/toolkit/effects/CameraShaker.h"
#include "ui/toolkit/input/UIButton.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/toolkit/views/UIViewManager.h"

// ---------------------------------------------------------------- a long list
void ToolkitListSample::Members(MemberList& m) {
    UIView::Members(m);
    m("people", people_);
    m("row", row_);
    m("count", count_);
    m("picked", picked_);
}

void ToolkitListSample::Actions(ActionList& a) {
    a("Pick", [this] { picked_->SetText(PayloadText(UIEvent::Current->payload)); });
    a("Climb", [this] { Climb(); });
    UIView::Actions(a);
}

// Creates the rows below an inactive node, so that each is only set up when it's first seen.
void ToolkitListSample::Build() {
    Node& workshop = Owner().AddChild("Workshop");
    workshop.SetActive(false);
    people_->BeginAdding();
    for (int number = 1; number <= count_; ++number) {
        Node& row =
            *row_.Copy(workshop, Json::Table({{"number", std::to_string(number)},
                                              {"name", PersonAt(std::uint32_t(number)).name}}));
        // Climb compares this name with count_ to find out if the list is still in its first
        // order.
        row.name = std::to_string(number);
        // Inactive on its own account too, so that leaving the workshop doesn't switch the row on.
        row.SetActive(false);
        UIButton& button = *row.Find<UIButton>();
        button.SetReceiver({Owner(), "Pick"});
        button.ID = number;
        people_->AddToContent(*row.Find<UIElement>());
    }
    people_->EndAdding();
    people_->PrepareOptimization();
    // The rows must have moved into the list by now, otherwise they would be destroyed along with
    // their parent.
    workshop.Destroy();
}

// Moves a row up in the list. That makes it the last child, so the next call first builds the list
// again.
void ToolkitListSample::Climb() {
    constexpr int from = 30, to = 4;
    // Does nothing if there is no row 30, or while the last climb is still running.
    if (count_ < from || !climbing_.IsTerminated()) return;
    if (people_->Cells().back()->Owner().name != std::to_string(count_)) Build();
    // Cells are counted from 0, so row 30 goes from index 29 to index 3, the fourth place.
    climbing_.Start(people_->AnimateCellToPosition(from - 1, to - 1, {}));
}

// ---------------------------------------------------------------- a form
void ToolkitFormSample::Members(MemberList& m) {
    UIView::Members(m);
    m("form", form_);
    m("error", error_);
}

void ToolkitFormSample::ViewWillAppear() {
    submitted_ = form_->Submit.Connect([this](const std::string&) { Check(); });
}

void ToolkitFormSample::Check() {
    if (!form_->IsInputValid()) return error_->SetText(form_->GetErrorMessage());
    const auto values = form_->GetValues();
    // The form's fields must have exactly these names, as at() doesn't accept a missing key.
    Close(values.at("Name") + " " + values.at("Email"));
}

// ---------------------------------------------------------------- the rest
void ToolkitMoreSample::Members(MemberList& m) {
    UIView::Members(m);
    m("picker", picker_);
    m("cell", cell_);
    m("chosen", chosen_);
    m("endless", endless_);
    m("row", row_);
    m("grid", grid_);
    m("heights", heights_);
    m("counted", counted_);
}

void ToolkitMoreSample::Actions(ActionList& a) {
    a("Shake", [this] { shaking_.Start(CameraShaker::ShakeDecreasing(0.5f, 20, 60, 0)); });
    a("Switch", [] { UIViewManager::Instance->FadeAndSwitchView("ToolkitList"); });
    a("Write", [this] { Write(); });
    a("Count", [this] { counted_->SetText(std::to_string(++count_)); });
    UIView::Actions(a);
}

void ToolkitMoreSample::ViewWillAppear() {
    FillPicker();
    FillOthers();
    // No row is made here for each of the 10000 entries: the view itself is passed as the source
    // of their data.
    endless_->InitializeList(row_, 10000, *this);
}

// Shows the text while it's being typed, with all its lines.
void ToolkitMoreSample::Write() {
    auto& keyboard = *Owner().Find<KeyboardHandler>();
    written_ = keyboard.Input.Connect([this](const std::string& text) { counted_->SetText(text); });
    keyboard.Show("");
}

// The template needs a toolkit element on its root and a label on it or below. The copy starts out
// under `parent`, and the caller then adds it to a panel.
static UIElement& MakeNumber(const TemplatePath& cell, Node& parent, int number) {
    Node& made = *cell.Copy(parent);
    made.FindBelow<UILabel>()->SetText(std::to_string(number));
    return *made.Find<UIElement>();
}

void ToolkitMoreSample::FillPicker() {
    picker_->BeginAdding();
    for (int i = 1; i <= 12; ++i) picker_->AddToContent(MakeNumber(cell_, Owner(), i));
    picker_->EndAdding();
    picker_->IndexChanged = [this](int index) { chosen_->SetText(std::to_string(index + 1)); };
    picker_->SetSnapIndex(0, false);
    // Called directly, so that the label shows "1" from the start, before anybody turns the
    // picker.
    picker_->IndexChanged(0);
}

void ToolkitMoreSample::FillOthers() {
    for (int i = 1; i <= 12; ++i) grid_->AddToContent(MakeNumber(cell_, Owner(), i));
    grid_->ArrangeItems();
    grid_->EndAdding();
    heights_->BeginAdding();
    for (int i = 1; i <= 12; ++i) {
        UIElement& one = MakeNumber(cell_, Owner(), i);
        // Gives neighbours different heights: 110 for 1, 140 for 2, 80 for 3, then the same again.
        one.SetSizeAndDoLayout({one.Size().x, 80 + 30.0f * float(i % 3)});
        heights_->AddToContent(one);
    }
    heights_->EndAdding();
}

// Sets the name and both labels each time, so nothing remains if the cell showed another row
// before. Index 0 is person 1, as in the long list.
void ToolkitMoreSample::FillCellWithData(int index, Node& cell) {
    cell.name = std::to_string(index + 1);
    cell.FindNode("Number")->Find<UILabel>()->SetText(cell.name);
    cell.FindNode("Name")->Find<UILabel>()->SetText(PersonAt(std::uint32_t(index + 1)).name);
}
