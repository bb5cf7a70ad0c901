#pragma once

#include <chrono>
#include <string>

// A stopwatch that complains about slow operations.
//     const auto test = DelayTest::startDelayTest("parse", 1000);
//     …
//     test.endDelayTest();
class DelayTest {
public:
    static DelayTest startDelayTest(const std::string& name, long microseconds);
    void endDelayTest() const;  // a line in the log when it took longer

private:
    std::string name_;
    std::chrono::microseconds threshold_;
    std::chrono::system_clock::time_point start_;
};
