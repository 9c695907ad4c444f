/*
 * Compares pairs of trees and checks which paths must be set and which removed to turn the first
 * into the second. The trees are parsed from content text, and the two resulting tables are
 * compared as JSON text.
 */
#include "foundation/records/hashtable_difference.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/json_text.h"

#include <gtest/gtest.h>

TEST(HashtableDifference, CollectsChangedPaths) {
    struct Case {
        const char *current, *changed, *toChange, *toRemove;
    };
    // Tables are compared name by name, but a list with one changed element is given whole. Values
    // with the same text are equal, such as 1 and "1" or "True" and true, while "" and [] differ.
    // A dot inside a name isn't marked: "a.b" with c gives "p.a.b.c".
    const Case cases[] = {
        {"{}", "{}", "{}", "{}"},
        {"{a: {x: 1, y: 2}, b: 3}", "{a: {x: 1}, c: 4}", "{\"p.c\":4}",
         "{\"p.a.y\":true,\"p.b\":true}"},
        {"{a: 1, b: \"True\", c: 0.1}", "{a: \"1\", b: true, c: 0.1000000000000000001}", "{}",
         "{}"},
        {"{a: [1, {b: 2}], c: [], d: null}", "{a: [1, {b: 3}], c: [], d: null}",
         "{\"p.a\":[1,{\"b\":3}]}", "{}"},
        {"{a: 1, b: {}, c: {x: 1}, d: \"\"}", "{a: {x: 1}, b: null, c: 2, d: []}",
         "{\"p.a\":{\"x\":1},\"p.b\":null,\"p.c\":2,\"p.d\":[]}", "{}"},
        {"{\"a.b\": {c: 1}}", "{\"a.b\": {c: 2}}", "{\"p.a.b.c\":2}", "{}"},
    };
    const auto tree = [](const char* text) {
        return JsonText::Parse(text, JsonText::Content)->Top().Tree();
    };
    for (const Case& each : cases) {
        const Json current = tree(each.current), changed = tree(each.changed);
        // The paths are added to these tables, so each case needs new ones.
        Json toChange = Json::Table({}), toRemove = Json::Table({});
        HashtableDifference::CollectDiffPaths(current, changed, "p.", toChange, toRemove);
        EXPECT_EQ(JsonSerializer::Encode(toChange), each.toChange) << each.changed;
        EXPECT_EQ(JsonSerializer::Encode(toRemove), each.toRemove) << each.changed;
        // Must be true exactly when at least one of the two tables has an entry.
        EXPECT_EQ(HashtableDifference::AnyDifference(current, changed),
                  !toChange.Members().empty() || !toRemove.Members().empty())
            << each.changed;
    }
}
