#include <cstdlib>

// The figures are what one wants to read. Before the log reads its level, which FENDRIX_LOG may still set.
[[gnu::constructor(101)]] static void quiet() {
    setenv("FENDRIX_LOG", "warning", 0);
}
