#include "atlas_table.h"

void AtlasArea::Members(MemberList& m) {
    m("x", x);
    m("y", y);
    m("width", width);
    m("height", height);
}

void AtlasPiece::Members(MemberList& m) {
    m("page", page);
    m("part", part);
    m("covers", covers);
}

void AtlasPicture::Members(MemberList& m) {
    m("name", name);
    m("width", width);
    m("height", height);
    m("outset", outset);
    m("slice", slice);
    m("repeat", repeat);
    m("stretches", stretches);
    m("pivot", pivot, Mark::LeaveOut);
    m("pieces", pieces);
    m("large", large);
}

void AtlasPage::Members(MemberList& m) {
    m("width", width, AtLeast(0));
    m("height", height, AtLeast(0));
    m("strips", strips, AtLeast(0));
}

void AtlasTable::Members(MemberList& m) {
    m("pictures", pictures);
    m("pages", pages);
}
