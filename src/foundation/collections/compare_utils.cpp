#include "compare_utils.h"

#include "foundation/records/json.h"

#include <algorithm>
#include <strings.h>

bool AreObjectsEqual(const Json& a, const Json& b) {
    if (a.Is() != b.Is()) return false;
    switch (a.Is()) {
        case Json::Kind::Null: return false;
        case Json::Kind::Boolean: return a.Boolean() == b.Boolean();
        case Json::Kind::Integer: return a.Integer() == b.Integer();
        case Json::Kind::Number: return a.Number() == b.Number();
        case Json::Kind::Text: return strcasecmp(a.Text().c_str(), b.Text().c_str()) == 0;
        case Json::Kind::List: return std::ranges::equal(a.Items(), b.Items(), AreObjectsEqual);
        case Json::Kind::Table: break;
    }
    return std::ranges::equal(a.Members(), b.Members(), [](const auto& one, const auto& other) {
        return one.first == other.first && AreObjectsEqual(one.second, other.second);
    });
}
