/*
 * Scrolls a list to one row at a time; each FocusNext goes seven rows further and starts again
 * past the end.
 */
#include "FocusSample.h"

#include "engine/canvas/scroll_view.h"
#include "foundation/records/members.h"
#include "ui/views/widgets/layout/ScrollRectFocusHelper.h"

void FocusSample::Members(MemberList& m) {
    m("list", list_);
    m("row", row_);
}

void FocusSample::Actions(ActionList& a) {
    a("FocusNext", [this] {
        row_ += 7;
        Focus();
    });
}

void FocusSample::Focus() {
    const std::vector<Node*> rows = list_->Content().Children();
    if (rows.empty()) return;
    // Wraps a number that counts from 1: with 12 rows, 17 becomes 16 % 12 + 1 = 5.
    row_ = (row_ - 1) % int(rows.size()) + 1;
    ScrollRectFocusHelper::FocusOnItem(*list_, *rows[std::size_t(row_ - 1)]);
}
