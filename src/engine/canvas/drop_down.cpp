#include "drop_down.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "text.h"

#include <algorithm>

void DropDown::Members(MemberList& m) {
    m("options", options_);
    m("chosen", chosen_);
    m("text", text_);
    m("list", list_, "Holds the options while it is open");
    m("row", row_, "Template for an option");
}

void DropDown::SetOptions(std::vector<std::string> options) {
    Close();
    options_ = std::move(options);
    Show();
}

void DropDown::Choose(int option) {
    option = std::clamp(option, 0, std::max(0, int(options_.size()) - 1));
    if (option == chosen_) return;
    chosen_ = option;
    Show();
    Changed.Raise(option);
}

void DropDown::OnPointer(const PointerEvent& event) {
    const auto row = std::ranges::find_if(rows_, [&](const Ref<Node>& one) {
        return one && event.pressed && event.pressed->IsBelow(*one);
    });
    const int option = int(row - rows_.begin());
    const bool chosen = row != rows_.end();
    if (!chosen && event.again) return;
    if (!rows_.empty())
        Close();
    else
        Open();
    if (chosen) Choose(option);
}

void DropDown::Open() {
    if (!list_) return;
    for (const std::string& option : options_) {
        Node* const row = row_.Copy(*list_);
        if (!row) return;
        if (Text* const text = row->FindBelow<Text>(Search::All)) text->Set(option);
        rows_.push_back(*row);
    }
    list_->SetActive(true);
}

void DropDown::Close() {
    for (const Ref<Node>& row : std::exchange(rows_, {}))
        if (row) row->Destroy();
    if (list_) list_->SetActive(false);
}

void DropDown::Show() {
    if (text_)
        text_->Set(options_.empty() ? ""
                                    : options_[std::clamp(chosen_, 0, int(options_.size()) - 1)]);
}
