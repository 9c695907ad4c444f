// How many pieces of furniture are being created. Code that adds furniture to a place must count it
// here while it loads, because a place is only shown when this is 0.
#pragma once

struct PropsLoading {
    static inline int NumPropsLoading = 0;
};
