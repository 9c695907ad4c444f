#include "guard.h"

#include "foundation/log/log.h"
#include "foundation/records/type_name.h"
#include "foundation/text/errors.h"
#include "node_tree.h"

#include <utility>

namespace {
constexpr LogCategory guardLog{"Guard"};
FailureHandler failureHandler;
}  // namespace

FailureHandler SetFailureHandler(FailureHandler handler) {
    return std::exchange(failureHandler, std::move(handler));
}

void ReportFailure(std::string_view what, std::string_view where) {
    const std::string failure =
        Format("{0}: {1}: {2}", where, what, MessageOf(std::current_exception()));
    if (failureHandler)
        failureHandler(failure);
    else
        Log::Error(guardLog, "{0}", failure);
}

void ReportFailure(std::string_view what, Component& where) {
    NodeTree::Current().Fail(where);
    const ComponentClass& kind = where.Class();
    ReportFailure(Format("{0}.{1}", *kind.name ? kind.name : NameOf(kind.type), what),
                  where.Owner().Path());
}
