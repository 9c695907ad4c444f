/*
 * Registers classes under ids and checks that clashes and late registrations are refused with a
 * clear message. The order of the steps matters, since the first use of Make closes the
 * registration.
 */
#include "foundation/records/kinds.h"

#include <gtest/gtest.h>

namespace {
struct Animal {
    virtual ~Animal() = default;
};

struct Cat : Animal {};
struct Dog : Animal {};

// Gives "none" if nothing is thrown, so a missing exception shows up in the comparison.
std::string ErrorOf(auto call) {
    try {
        call();
    } catch (const std::logic_error& error) {
        return error.what();
    }
    return "none";
}
}  // namespace

TEST(Kinds, AClassIsRegisteredOnceAndInTime) {
    Kinds<Animal>::Add<Cat>("cat");
    EXPECT_EQ(ErrorOf([] { Kinds<Animal>::Add<Dog>("cat"); }),
              "Animal \"cat\" is registered twice: Cat and Dog");
    EXPECT_EQ(ErrorOf([] { Kinds<Animal>::Add<Cat>("kitten"); }),
              "Animal \"kitten\" is registered twice: Cat already has another id");
    EXPECT_TRUE(dynamic_cast<Cat*>(Kinds<Animal>::Make("cat").get()));
    EXPECT_FALSE(Kinds<Animal>::Make("dog"));
    // Dog was refused above and so is still unregistered, but after the calls of Make it comes too
    // late.
    EXPECT_EQ(ErrorOf([] { Kinds<Animal>::Add<Dog>("dog"); }),
              "Animal \"dog\" is registered after the first document was read");
}
