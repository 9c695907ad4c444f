// Shows a count, such as "3/5".
#pragma once
#include "engine/canvas/text.h"
#include "foundation/text/format.h"

struct FloorIsLavaCounterData {
    int Current = 0, Total = 0;
    bool operator==(const FloorIsLavaCounterData&) const = default;
};

class FloorIsLavaCounter : public Component {
public:
    void Members(MemberList& m) override { m("counterText", counterText_); }
    void UpdateVisuals(const FloorIsLavaCounterData& data) const {
        counterText_->Set(Format("{0}/{1}", data.Current, data.Total));
    }

private:
    Ref<Text> counterText_;
};
