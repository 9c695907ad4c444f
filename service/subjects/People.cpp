// A command that lists made-up players.
#include "service/People.h"

#include "foundation/text/format.h"
#include "service/Subject.h"

void AddPeople(Subject& subject) {
    subject.ActionForAll(
        "People", "Lists made-up players: id, level and name", {{"count"}},
        [](const Caller&, std::optional<int> count) -> Outcome {
            if (count && (*count < 1 || *count > 1000))
                return std::unexpected("The number of players must be from 1 to 1000");
            std::string lines;
            for (int seed = 0; seed < count.value_or(10); ++seed) {
                const Person person = PersonAt(std::uint32_t(seed));
                lines += Format("{0}{1} {2} {3}", seed ? "\n" : "", person.id, person.level,
                                person.name);
            }
            return lines;
        });
}
