/*
 * Fits a reward display into its anchor and hands it its package, and arranges child nodes in
 * centred rows. MeasureChildren gives the size at full scale, which depends only on the cell size,
 * the number of icons and the column limit. ArrangeChildren works from the space that the node
 * really has: FindBestTable picks the table with the largest icons for it, and each row is then
 * centred on its own.
 */
#include "RewardWidget.h"

#include "rewards/effects/VisualReward.h"

#include <algorithm>
#include <limits>

void RewardWidget::Members(MemberList& m) {
    m("package", package_);
    m("items", itemAnchor_);
}

void RewardWidget::AnchorWidget(Node& anchor) {
    Owner().SetParent(anchor);
    Owner().GetRectangle().Write({});  // it fills the anchor
}

void RewardWidget::SetupVisualRewards(const VisualReward& visualRewards) {
    package_->SetPackage(visualRewards.rewardPackage);
}

// ---------------------------------------------------------------- rows
void RewardRows::Members(MemberList& m) {
    m("width", cell_.x);
    m("height", cell_.y);
    m("largest", maxScale_, "The largest scale of the icons");
    m("columns", columns_, "At most, if only the icons determine the size");
}

std::vector<Node*> RewardRows::Icons() const {
    std::vector<Node*> icons = Owner().Children();
    std::erase_if(icons, [](const Node* icon) { return !Layout::IsInLayout(*icon); });
    return icons;
}

RewardRows::Table RewardRows::ComputeTable(int count) const {
    const int rows = (count + columns_ - 1) / std::max(columns_, 1);
    // Dividing by the rows again evens them out: with columns_ at 4, five icons need 2 rows, and
    // these need only 3 columns.
    return {rows ? (count + rows - 1) / rows : 0, rows, 1};
}

Sizes RewardRows::MeasureChildren(int axis) {
    const Table table = ComputeTable(int(Icons().size()));
    const float length = cell_[axis] * float(axis ? table.rows : table.columns);
    return {length, length, 0};
}

// Widths are calculated before heights, so only a height that is set in the template limits the
// rows.
RewardRows::Table RewardRows::FindBestTable(int count) const {
    const Placement& written = Owner().GetRectangle().GetPlacement();
    // Reads the written placement instead of the current height, so that the calls for both axes
    // choose the same table.
    const bool isLimited = !written.fitsContent[1] && written.anchorLow.y == written.anchorHigh.y;
    const Vector2 room{Layout::Size(Owner(), 0),
                       isLimited ? written.difference.y : std::numeric_limits<float>::max()};
    Table best{1, count, 0};
    for (int columns = 1; columns <= count; ++columns) {
        const int rows = (count + columns - 1) / columns;
        const float scale = std::min(
            {room.x / (float(columns) * cell_.x), room.y / (float(rows) * cell_.y), maxScale_});
        // At equal scales, fewer rows win. Five cells of 100 in a width of 300, with free height
        // and a largest scale of 1, reach scale 1 with 1, 2 and 3 columns, so the result is 3
        // columns and 2 rows.
        if (scale > best.scale || (scale == best.scale && rows < best.rows))
            best = {columns, rows, scale};
    }
    return best;
}

void RewardRows::ArrangeChildren(int axis) {
    const std::vector<Node*> icons = Icons();
    const int count = int(icons.size());
    if (!count) return;
    const Table table = FindBestTable(count);
    const float size = cell_[axis] * table.scale, middle = Layout::Size(Owner(), axis) / 2;
    int placed = 0;
    for (int row = 0; row < table.rows; ++row) {
        const int inRow = (count + table.rows - 1 - row) / table.rows;  // upper rows may be longer
        for (int column = 0; column < inRow; ++column) {
            // Counts from the middle to the icon's lower edge, in icon sizes: three columns start
            // at -1.5, -0.5 and 0.5, two rows at 0 and -1, which puts the first row on top.
            const float steps =
                axis ? float(table.rows) / 2 - float(row + 1) : float(column) - float(inRow) / 2;
            Layout::Put(*icons[std::size_t(placed++)], axis, middle + steps * size, size);
        }
    }
}
