#include "liveops/outreach/surveys/ExternalSurveys.h"

#include <gtest/gtest.h>

TEST(Surveys, AddressIncludesThePlayer) {
    SurveyParameters parameters;
    parameters.RegisterParameter("userID", "a&b");
    const struct {
        const char *address, *expected;
    } cases[] = {{"http://a/survey", "http://a/survey?userID=a%26b"},
                 {"http://a/survey?no=1", "http://a/survey?no=1&userID=a%26b"},
                 {"http://a/survey#end", "http://a/survey?userID=a%26b#end"}};
    for (const auto& c : cases) EXPECT_EQ(parameters.AddTo(c.address), c.expected);
    EXPECT_THROW(parameters.RegisterParameter("userID", "c"), std::logic_error);
}
