// Reports when two modules offer a service of the same type, even if nobody asks for it. It makes
// errors where a start has none, so it's for tests and never for the game itself.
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
