#include "collection_extensions.h"

#include "foundation/log/log.h"

#include <numeric>

std::vector<int> CollectionExtensions::Range(int start, int count) {
    if (count < 0) throw std::invalid_argument("A range needs a count of at least 0");
    std::vector<int> numbers(count);
    std::iota(numbers.begin(), numbers.end(), start);
    return numbers;
}

void CollectionExtensions::LogMissingElement() {
    constexpr LogCategory category{"Foundation"};
    Log::Error(category, "The provided elements does not exist in the this list!");
}
