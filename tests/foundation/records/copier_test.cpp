/*
 * Copies a record by means of its Members description and compares the copy with the source. Car
 * gathers the kinds of members to be handled: a text, a type with its own CopyMember, owned
 * objects of several classes, optionals, and maps and lists that contain cars again. Both records
 * are compared as JSON text; what the text can't show is checked separately.
 */
#include "foundation/records/json_serializer.h"
#include "foundation/records/member_copier.h"

#include <gtest/gtest.h>
#include <map>
#include <optional>

namespace {
struct Link {  // refers to another object, given by the copier's context
    int* target = nullptr;
};

// Lets a car be encoded for the comparison. The text tells whether a target is set, not which one.
std::string ToText(const Link& link) { return link.target ? "set" : ""; }
bool FromText(std::string_view, Link&) { return true; }

// Points the copy at the context's object instead of the source's and leaves an empty link empty.
void CopyMember(const Link& from, Link& to, MemberList& m) {
    to.target = from.target ? static_cast<int*>(m.context) : nullptr;
}

struct Part {
    virtual ~Part() = default;
    virtual void Members(MemberList& m) { m("size", size); }
    virtual void OnMembersRead() { ++heard; }
    int size = 1, heard = 0;
};

struct Wheel : Part {
    void Members(MemberList& m) override {
        m("spokes", spokes);
        // Without this call a wheel would lose its size in the copy.
        Part::Members(m);
    }
    int spokes = 8;
};

struct Nameless : Part {};

// Runs while the program starts, because classes can't be registered any more once a document has
// been read.
const bool partsAreRegistered = [] {
    Kinds<Part>::Add<Wheel>("wheel");
    Kinds<Part>::Add<Nameless>("");
    return true;
}();

struct Car {
    void Members(MemberList& m) {
        m("name", name);
        m("link", link);
        m("parts", parts);
        m("spare", spare);
        m("inner", inner);
        m("lengths", lengths);
    }

    std::string name;
    Link link;
    std::vector<std::unique_ptr<Part>> parts;
    std::optional<Part> spare;
    std::map<std::string, std::vector<Car>> inner;
    std::optional<std::vector<double>> lengths;
};
}  // namespace

TEST(MemberCopier, CopiesAllThatARecordDescribes) {
    Car car;
    int first = 1, second = 2;
    car.name = "old";
    car.link.target = &first;
    auto wheel = std::make_unique<Wheel>();
    wheel->spokes = 5;
    car.parts.push_back(std::move(wheel));
    car.parts.push_back(std::make_unique<Nameless>());
    car.parts.push_back(nullptr);
    // Part isn't registered, which is allowed for an object of exactly the declared class.
    car.parts.push_back(std::make_unique<Part>());
    car.spare.emplace().size = 7;
    car.inner["trailers"].resize(2);
    car.inner["trailers"][1].name = "last";
    car.inner["trailers"][1].link.target = &first;
    car.lengths = {1.5, 2};

    Car copy;
    // The copy starts with an extra key and nine parts. Both have to give way, or the texts below
    // would differ.
    copy.inner["gone"];
    copy.parts.resize(9);
    MemberCopier copier;
    copier.context = &second;
    copier.Copy(memberType<Car>, &car, &copy);

    EXPECT_EQ(JsonSerializer::Encode(copy), JsonSerializer::Encode(car));
    EXPECT_EQ(copy.link.target, &second);
    EXPECT_EQ(copy.inner["trailers"][1].link.target, &second);
    // Nameless has an empty id and no members of its own, so the text wouldn't reveal a plain Part
    // in its place.
    EXPECT_TRUE(dynamic_cast<Nameless*>(copy.parts[1].get()));
    EXPECT_NE(copy.parts[0], car.parts[0]);
    // Members doesn't mention this count, so the 1 comes from the call of OnMembersRead on the new
    // object.
    EXPECT_EQ(copy.parts[0]->heard, 1);
}
