// Reports an error if two modules offer a service of the same type, even if no module requests it.
// It's only for tests: in the game such duplicates are allowed.
#pragma once
#include "DIResolver.h"

class DuplicateInstanceDetector {
public:
    explicit DuplicateInstanceDetector(DIResolver& resolver);

private:
    void AfterStep(ResolveStep& step);
    void Record(TypeId type, ResolveStep& step);

    const DIResolver& resolver_;
    std::map<TypeId, const Producer*, TypeId::Less> first_;
    Connection connection_;
};
