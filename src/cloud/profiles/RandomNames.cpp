#include "RandomNames.h"

#include "foundation/text/text_hash.h"

#include <iterator>

// Never change a line: boards with made-up players would change their names while they are played.
static constexpr std::string_view nameList[] = {
    "Abigail",   "Agatha",  "Alan",      "Alexander", "Alina",   "Amanda",     "Amy",
    "Andrew",    "Angela",  "Anita",     "Annika",    "Antonia", "Ariel",      "Arno",
    "Ava",       "Barbara", "Bella",     "Benedict",  "Bernard", "Beth",       "Bettina",
    "Bjorn",     "Boris",   "Brenda",    "Bridget",   "Bruce",   "Callum",     "Carla",
    "Catherine", "Celia",   "Chloe",     "Christian", "Clive",   "Colin",      "Connor",
    "Cora",      "Daisy",   "Damian",    "Daria",     "Deborah", "Denise",     "Diana",
    "Dieter",    "Dominic", "Donna",     "Dorothea",  "Douglas", "Edgar",      "Eileen",
    "Eleanor",   "Elliot",  "Elsa",      "Emilia",    "Enzo",    "Ernest",     "Estelle",
    "Ethan",     "Eugene",  "Evelyn",    "Fabian",    "Faith",   "Fergus",     "Finn",
    "Flavia",    "fleur",   "Francesca", "Franz",     "Gemma",   "Geoffrey",   "Gerda",
    "Gianni",    "Gilbert", "Gina",      "Gordon",    "Graham",  "Gwen",       "Harriet",
    "Hazel",     "Hector",  "Heather",   "Henrik",    "Holly",   "Hope",       "Howard",
    "Ian",       "Imogen",  "Ingmar",    "Isla",      "Ivy",     "Jacqueline", "Jade",
    "Janet",     "Jasper",  "Jean",      "Jeremy",    "Jill",    "Joan",       "Joel",
    "Jorge",     "Joyce",   "Judith",    "Justin",    "Katrin",  "Keith",      "Kerstin",
    "Kevin",     "Kirsten", "Lance",     "Leila",     "Leopold", "Lewis",      "Lorna",
    "Lorenzo",   "Lydia",   "Mabel",     "Malcolm",   "Marcel",  "Marina",     "Marjorie",
    "Martha",    "Wrenna",  "Megan",     "Melanie",   "Miranda", "Monica",     "Morgan",
    "Nancy",     "Natalie", "Neil",      "Nicole",    "Nigel",   "Norman",     "Odette",
    "Olga",      "Oswald",  "Pamela",    "Patrick",   "Pauline", "Penelope",   "Philippa",
    "Quentin",   "Rachel",  "Ralph",     "Rebecca",   "Regina",  "Roland",     "rowan",
    "Rufus",     "Sabine",  "Sally",     "Silvia",    "Simon",   "Susan",      "Tabitha",
    "Tobias",    "Trudy",   "Vanessa",   "Vivian",    "Walter",  "Wendy",      "Wilfred",
    "Winifred",  "Yvonne",  "Zelda",     "Hazel",
};
static_assert(std::size(nameList) == 165);

std::string RandomNamesProvider::GetRandomName(std::string_view seed) const {
    return std::string(nameList[WithoutSign(TextHash(seed)) % std::size(nameList)]);
}
