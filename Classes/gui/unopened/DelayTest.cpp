/*
 * Keeps the start time and a threshold in one value and compares them at the end.
 */
#include "gui/unopened/DelayTest.h"

#include "engine/base/Log.h"
#include "engine/scene/Stage.h"

DelayTest DelayTest::startDelayTest(const std::string& name, long microseconds) {
    DelayTest test;
    test.name_ = name;
    test.threshold_ = std::chrono::microseconds(microseconds);
    test.start_ = Stage::current().wallTime();
    return test;
}

void DelayTest::endDelayTest() const {
    const auto passed =
        std::chrono::duration_cast<std::chrono::microseconds>(Stage::current().wallTime() - start_);
    // Only a longer time is logged: with a threshold of 1000, exactly 1000 microseconds stay
    // silent.
    if (passed > threshold_) logs::info("DelayTest ", name_, ": ", passed.count());
}
