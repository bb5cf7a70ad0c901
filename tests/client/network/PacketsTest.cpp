/*
 * Pins down the binary format of the packets and the cutting of a byte stream into frames. The
 * table packets pairs each value with its expected bytes, written as readable text that bytes()
 * converts; the packet tests encode, decode and shorten those. The Framer tests feed streams in
 * pieces of different sizes and with impossible lengths. Since both directions are checked against
 * fixed bytes, a change of layout made alike in encoder and decoder still fails.
 */
#include <gtest/gtest.h>

#include "network/wire/Framer.h"
#include "network/wire/Packets.h"

namespace {

// Spaces are for reading; letters in quotes stand for themselves: bytes("00 02 'ab'").
std::string bytes(const std::string& text) {
    // The example gives four bytes: 00, 02, 61 and 62. Hex digits are taken in pairs; i++ skips
    // the first digit and the loop the second. A quoted part is copied as it is, spaces included,
    // and i then moves to the closing quote.
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '\'') {
            const std::size_t end = text.find('\'', i + 1);
            result += text.substr(i + 1, end - i - 1);
            i = end;
        } else if (text[i] != ' ') {
            result += static_cast<char>(std::stoi(text.substr(i++, 2), nullptr, 16));
        }
    }
    return result;
}

struct OnTheWire {
    Packet packet;
    std::string bytes;
};

// Every frame starts with its length in four bytes, the highest first, and that length counts
// itself: a ping is 4 + 1 for the kind + 4 for the number = 9. Most texts have a length of two
// bytes, payloads one of four. Negative numbers are in two's complement, so -3 is FFFFFFFD.
const OnTheWire packets[] = {
    {PingPacket{41}, "00000009 07 00000029"},
    {LoginRequestPacket{"{}", "pw"}, "00000015 0A 0002'{}' 0002'pw' 00001388 00000000"},
    {LoginResponsePacket{"Ann", 501, 2, -3, "no", "c"},
     "0000001C 0B 0003'Ann' 000001F5 02 FFFFFFFD 0002'no' 00000001'c'"},
    {ForcedLogoutPacket{7, "bye"}, "0000000E 0E 00000007 0003'bye'"},
    {SeatInfoPacket{5, 2, 1, 501, "Ann", {Param::integer("M", 1000)}},
     "00000024 0F 00000005 02 01 000001F5 0003'Ann' 00000001 0001'M' 01 00000004 000003E8"},
    {JoinRequestPacket{5}, "0000000E 1E 00000005 FF 00000000"},
    {JoinResponsePacket{5, 3, 1, 9}, "0000000F 1F 00000005 03 01 00000009"},
    {LeaveRequestPacket{3}, "00000009 24 00000003"},
    {LeaveResponsePacket{3, 1, 9}, "0000000E 25 00000003 01 00000009"},
    {CreateTableRequestPacket{1, 8005, 4, {Param::text("Name", "ab")}, {7}},
     "00000029 28 00000001 00001F45 04 00000001 0004'Name' 00 00000004 0002'ab' 00000001 00000007"},
    {CreateTableResponsePacket{1, 5, 2, 0, 9}, "00000013 29 00000001 00000005 02 00 00000009"},
    {GameTransportPacket{5, 501, "{}"}, "00000017 64 00000005 000001F5 00000002'{}' 00000000"},
    {ServiceTransportPacket{.serviceData = R"({"evt":"uag"})"},
     "0000004C 65 00002B67 00000001 0027'com.morwen.services.api.ServiceContract' 01 "
     "0000000D'{\"evt\":\"uag\"}' 00000000"},
    {TableUpdatePacket{5, 3, {}, {"a", ""}}, "00000018 90 00000005 0003 00000000 00000002 0001'a' 0000"},
    {LobbySubscribePacket{0, 8008, "0/2"}, "0000000F 91 00 00001F48 0003'0/2'"},
    {LobbyUnsubscribePacket{0, 8008, "0/2"}, "0000000F 92 00 00001F48 0003'0/2'"},
    {TableRemovedPacket{5}, "00000009 93 00000005"},
    {TableSnapshotListPacket{{{5, "0/2", "T1", 4, 3}, {6, "", "", 9, 0}}},
     "0000002E 99 00000002 00000005 0003'0/2' 0002'T1' 0004 0003 00000000 00000006 0000 0000 0009 0000 "
     "00000000"},
};

TEST(Packets, AreWrittenAndReadByteForByte) {
    for (const auto& [packet, text] : packets) {
        const wire::Frame frame = bytes(text);
        SCOPED_TRACE(text);
        EXPECT_EQ(wire::encode(packet), frame);
        const auto read = wire::decode(frame);
        ASSERT_TRUE(read);
        // What was read is compared by writing it again, so a field that decoding lost or changed
        // shows up as a different byte.
        EXPECT_EQ(wire::encode(*read), frame);
    }
}

TEST(Packets, ThatEndTooEarlyAreRefusedAndWhatIsLeftOverIsIgnored) {
    for (const auto& [packet, text] : packets) {
        const wire::Frame frame = bytes(text);
        SCOPED_TRACE(text);
        // Every shorter beginning is tried, from nothing at all to one byte missing, so the cut
        // falls within each field once.
        for (std::size_t size = 0; size < frame.size(); ++size)
            EXPECT_FALSE(wire::decode(frame.substr(0, size)));
        EXPECT_TRUE(wire::decode(frame + "more"));
    }
    EXPECT_FALSE(wire::decode(bytes("00000009 99 7FFFFFFF"))) << "two billion tables promised, none there";
    // As a signed number this count is -1, which must not pass for an empty list.
    EXPECT_FALSE(wire::decode(bytes("00000009 99 FFFFFFFF")));
    EXPECT_FALSE(wire::decode(bytes("00000009 8F 00000005"))) << "a table snapshot on its own";
}

TEST(Packets, AnIntegerParameterIsFoundByNameAndKind) {
    // The first M is a text and the second has two bytes where an integer needs four, so both are
    // passed over. The third is the first that fits, and the fourth no longer counts. A name that
    // is absent gives -1.
    const std::vector<Param> params = {Param::text("M", "many"),
                                       {"M", Param::Integer, "??"},
                                       Param::integer("M", -70000),
                                       Param::integer("M", 1)};
    EXPECT_EQ(readIntParam(params, "M"), -70000);
    EXPECT_EQ(readIntParam(params, "MF"), -1);
}

TEST(Framer, CutsFramesOutOfAnyPieces) {
    const wire::Frame one = wire::encode(PingPacket{1}), two = wire::encode(LeaveRequestPacket{2});
    // Between the good frames stand two lengths that no frame may have, one too small and one just
    // above the maximum. The framer has to skip those four bytes and find the next frame right
    // behind them.
    const std::string stream =
        one + bytes("00000004") + two + bytes("17D78401") + one;  // lengths 4 and 400,000,001
    // The stream is 9 + 4 + 9 + 4 + 9 = 35 bytes long, so pieces of 1 to 35 bytes cut it at every
    // position, in the middle of a length as well.
    for (std::size_t piece = 1; piece <= stream.size(); ++piece) {
        wire::Framer framer;
        std::vector<wire::Frame> frames;
        for (std::size_t at = 0; at < stream.size(); at += piece) {
            framer.feed(std::string_view(stream).substr(at, piece));
            while (auto frame = framer.next()) frames.push_back(*frame);
        }
        EXPECT_EQ(frames, (std::vector{one, two, one})) << "in pieces of " << piece;
        EXPECT_FALSE(framer.broken());
    }
}

TEST(Framer, WaitsForTheLongestFrameAndGivesUpOnANegativeOne) {
    wire::Framer framer;
    // Exactly the maximum, so it is accepted and the framer waits for the rest. One more would
    // have been skipped, as in the test before.
    framer.feed(bytes("17D78400") + wire::encode(PingPacket{1}));  // 400,000,000
    EXPECT_FALSE(framer.next());
    EXPECT_FALSE(framer.broken());

    wire::Framer other;
    // The top bit makes this length negative. Unlike the lengths skipped above it ends the stream
    // for good: the valid ping behind it is not delivered.
    other.feed(bytes("80000009") + wire::encode(PingPacket{1}));
    EXPECT_FALSE(other.next());
    EXPECT_TRUE(other.broken());
}

}  // namespace
