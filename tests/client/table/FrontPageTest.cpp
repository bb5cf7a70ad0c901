// The picture in the README: build/gallery/tables.png, kept as docs/tables.jpg.
#include "engine/base/Files.h"
#include "support/TableClient.h"
#include "support/trials/RecordedHand.h"

// Plays the start of four recorded hands on real tables and puts a picture of each into one
// gallery.
TEST(FrontPage, ShowsFourTables) {
    const struct {
        int game;
        const char* hand;
        std::size_t lines;  // of it
    } tables[]{{GameId::TienLen, "tienlen", 4},
               {GameId::Poker, "poker", 9},
               {GameId::Dummy, "dummy", 12},
               {GameId::XocDia, "xocdia", 9}};
    Gallery gallery(2);
    for (const auto& table : tables) {
        TableClient client(table.game);
        client.config.avatarBuild = "http://faces/%avaNO%.png";
        RecordedHand recorded(table.hand);
        // Cuts the recording after the given number of lines, so the picture shows a hand in
        // progress.
        recorded.hand.resize(table.lines);
        for (const auto* lines : {&recorded.seating, &recorded.hand})
            for (const RecordedHand::Line& line : *lines) {
                // The recorded pauses are kept, since animations must have moved on before the
                // next message. A line without a message is just a pause.
                client.stage.run(line.wait);
                if (!line.message.empty()) client.receiveAtTable(RecordedHand::asSent(line.message));
            }
        // Answers picture requests until none is waiting. Steps of 7 through 30 files give 2, 9,
        // 16, 23, 30, 7 and so on, with no face repeated within 30 requests.
        for (int face = 1; client.stage.answer(
                 "", Files::read("avatars/" + std::to_string(face % 30 + 1) + ".png").value());)
            face += 7;
        // Lets the last movements and the new faces settle before the picture is taken.
        client.stage.run(5);
        EXPECT_EQ(unreadable(client.stage), "") << table.hand;
        gallery.add(client.stage.picture());
    }
    EXPECT_TRUE(gallery.savePng("tables.png"));
}
