#pragma once

#include <functional>
#include <sstream>
#include <string>

// The program's log. Bodies of messages go out at Debug only; secrets never go out at all.
enum class LogLevel { Debug, Info, Warning, Error };

namespace logs {

// Lines below this level are dropped. Info unless FENDRIX_LOG says "debug", "warning" or "error".
void setLevel(LogLevel level);
LogLevel level();

// Where lines go; standard error by default. Tests put a recorder here. Called from any thread, one at a
// time.
using Sink = std::function<void(LogLevel, const std::string& line)>;
void setSink(Sink sink);

void write(LogLevel level, const std::string& line);

template <class... Parts>
void writeParts(LogLevel at, const Parts&... parts) {
    if (at < level()) return;
    std::ostringstream line;
    (line << ... << parts);
    write(at, line.str());
}

template <class... Parts>
void debug(const Parts&... parts) {
    writeParts(LogLevel::Debug, parts...);
}
template <class... Parts>
void info(const Parts&... parts) {
    writeParts(LogLevel::Info, parts...);
}
template <class... Parts>
void warning(const Parts&... parts) {
    writeParts(LogLevel::Warning, parts...);
}
template <class... Parts>
void error(const Parts&... parts) {
    writeParts(LogLevel::Error, parts...);
}

// Once per process and text: for complaints that would come back every frame.
void once(LogLevel level, const std::string& line);

}  // namespace logs
