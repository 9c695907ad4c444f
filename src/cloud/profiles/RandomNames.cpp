#include "RandomNames.h"

#include "cloud/names/FirstNames.h"
#include "foundation/text/text_hash.h"

#include <iterator>

// Never change this list, or made-up players on current leaderboards would get other names.
static constexpr std::string_view nameList[] = {
    "Abigail f",  "Agatha f",    "Alan m",     "Alexander m", "Alina f",     "Amanda f",
    "Amy f",      "Andrew m",    "Angela f",   "Anita f",     "Annika f",    "Antonia f",
    "Ariel f",    "Arno m",      "Ava f",      "Barbara f",   "Bella f",     "Benedict m",
    "Bernard m",  "Beth f",      "Bettina f",  "Bjorn m",     "Boris m",     "Brenda f",
    "Bridget f",  "Bruce m",     "Callum m",   "Carla f",     "Catherine f", "Celia f",
    "Chloe f",    "Christian m", "Clive m",    "Colin m",     "Connor m",    "Cora f",
    "Daisy f",    "Damian m",    "Daria f",    "Deborah f",   "Denise f",    "Diana f",
    "Dieter m",   "Dominic m",   "Donna f",    "Dorothea f",  "Douglas m",   "Edgar m",
    "Eileen f",   "Eleanor f",   "Elliot m",   "Elsa f",      "Emilia f",    "Enzo m",
    "Ernest m",   "Estelle f",   "Ethan m",    "Eugene m",    "Evelyn f",    "Fabian m",
    "Faith f",    "Fergus m",    "Finn m",     "Flavia f",    "fleur f",     "Francesca f",
    "Franz m",    "Gemma f",     "Geoffrey m", "Gerda f",     "Gianni m",    "Gilbert m",
    "Gina f",     "Gordon m",    "Graham m",   "Gwen f",      "Harriet f",   "Hazel f",
    "Hector m",   "Heather f",   "Henrik m",   "Holly f",     "Hope f",      "Howard m",
    "Ian m",      "Imogen f",    "Ingmar m",   "Isla f",      "Ivy f",       "Jacqueline f",
    "Jade f",     "Janet f",     "Jasper m",   "Jean f",      "Jeremy m",    "Jill f",
    "Joan f",     "Joel m",      "Jorge m",    "Joyce f",     "Judith f",    "Justin m",
    "Katrin f",   "Keith m",     "Kerstin f",  "Kevin m",     "Kirsten f",   "Lance m",
    "Leila f",    "Leopold m",   "Lewis m",    "Lorna f",     "Lorenzo m",   "Lydia f",
    "Mabel f",    "Malcolm m",   "Marcel m",   "Marina f",    "Marjorie f",  "Martha f",
    "Wrenna f",   "Megan f",     "Melanie f",  "Miranda f",   "Monica f",    "Morgan m",
    "Nancy f",    "Natalie f",   "Neil m",     "Nicole f",    "Nigel m",     "Norman m",
    "Odette f",   "Olga f",      "Oswald m",   "Pamela f",    "Patrick m",   "Pauline f",
    "Penelope f", "Philippa f",  "Quentin m",  "Rachel f",    "Ralph m",     "Rebecca f",
    "Regina f",   "Roland m",    "rowan m",    "Rufus m",     "Sabine f",    "Sally f",
    "Silvia f",   "Simon m",     "Susan f",    "Tabitha f",   "Tobias m",    "Trudy f",
    "Vanessa f",  "Vivian f",    "Walter m",   "Wendy f",     "Wilfred m",   "Winifred f",
    "Yvonne f",   "Zelda f",     "Hazel f",
};
static_assert(std::size(nameList) == 165);

static FirstName NameFor(std::string_view seed) {
    return FirstName::Read(nameList[WithoutSign(TextHash(seed)) % std::size(nameList)]);
}

std::string RandomNamesProvider::GetRandomName(std::string_view seed) const {
    return std::string(NameFor(seed).name);
}

std::string_view RandomNamesProvider::GenderOfRandomName(std::string_view seed) const {
    return NameFor(seed).gender;
}
