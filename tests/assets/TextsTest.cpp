/*
 * Checks the table of texts from both ends: readTexts must refuse a bad line by file and line
 * number, and writeTexts must put out one language as JSON with proper escapes. The last test
 * reads the real table and compares the placeholders of each text with what the client fills in.
 */
#include <gtest/gtest.h>

#include <map>

#include "assets/Catalogue.h"
#include "assets/Texts.h"
#include "places/Places.h"
#include "support/Folder.h"

namespace {

TEST(Texts, BadLinesAreNamedByFileAndLine) {
    // A comment, an empty line and a text: the first two count as lines as well, so the line under
    // test is the fourth.
    const std::string good = "# buttons\n\nok\tĐồng ý\tOK\n";
    // An empty complaint means that the line is taken, as with the blanks around the columns of
    // the first case. A missing column and an empty one are told apart by the last tab.
    const std::pair<const char*, const char*> cases[] = {
        {"win\t thắng\t wins\n", ""},
        {"back\tQuay lại\n", "texts.tsv:4: error: a text needs 3 columns: key, Vietnamese, English"},
        {"back\tQuay lại\t\n", "texts.tsv:4: error: an empty column"},
        {"ok\tĐược\tFine\n", "texts.tsv:4: error: \"ok\" is there twice"},
        {"tax\tPhí %d%\tFee %d%\n", "texts.tsv:4: error: a % that is neither %s, %d nor %%"},
        {"tax\tPhí %d\tFee %s\n",
         "texts.tsv:4: error: \"tax\" takes something else in English than in Vietnamese"},
    };
    for (const auto& [line, expected] : cases) {
        const Folder folder;
        folder.write("texts.tsv", good + line);
        std::string complaint;
        try {
            readTexts(folder.path / "texts.tsv");
        } catch (const CatalogueError& error) {
            complaint = error.what();
            complaint = complaint.substr(complaint.find("texts.tsv"));
        }
        EXPECT_EQ(complaint, expected) << line;
    }
}

TEST(Texts, AreWrittenInTheLanguageAskedFor) {
    const Folder folder;
    // The English text holds a quote, a backslash, another quote and a line break, each of which
    // JSON must escape; the %d goes through untouched.
    const std::vector<Text> texts = {{"a+b", "Chẵn\n%d", "Even \"\\\"\n%d"}};
    writeTexts(texts, "vi", folder.path / "vi.json");
    writeTexts(texts, "en", folder.path / "en.json");
    EXPECT_EQ(folder.read("vi.json"), "{\n \"ConfigClient\": {\n  \"a+b\": \"Chẵn\\n%d\"\n }\n}\n");
    EXPECT_EQ(folder.read("en.json"),
              "{\n \"ConfigClient\": {\n  \"a+b\": \"Even \\\"\\\\\\\"\\n%d\"\n }\n}\n");
    // Only a language that the table has can be written.
    EXPECT_ANY_THROW(writeTexts(texts, "fr", folder.path / "fr.json"));
}

// What the client hands to a text: s a text, d a number. A text that asks for anything else would show a
// "%s".
TEST(Texts, TakeWhatTheClientFillsIn) {
    const std::map<std::string, std::string> filled = {
        {"archive_vip1", "s"},       {"bank_so_the", "d"},     {"bank_transfer_gold", "s"},
        {"bet_money", "s"},          {"chat_format", "dss"},   {"du_doan", "d"},
        {"football_popup", "s"},     {"gold_support", "s"},    {"invite_join_game", "sss"},
        {"ket_sat_bank_total", "s"}, {"label_chan", "d"},      {"label_le", "d"},
        {"money_format", "s"},       {"need_vip", "d"},        {"nhan_ag_tu_ngan_hang", "s"},
        {"nhan_ag_tu_server", "s"},  {"nhan_ag_video", "s"},   {"notice_face_name", "d"},
        {"table_id", "d"},           {"title_lottery", "sss"}, {"tranfer_ag_title", "d"},
        {"transfer_gift1", "d"},     {"transfer_gift2", "s"},  {"transfer_gift3", "d"},
        {"xocdia_msg_lamcai", "s"},
    };
    size_t seen = 0;
    // Looking at the English is enough: readTexts throws if the two languages take different
    // things.
    for (const Text& text : readTexts(places::source() / "assets/texts.tsv")) {
        std::string asked;
        // readTexts has refused a % without a proper letter after it, so there is always a next
        // character. Stepping by two passes over both.
        for (size_t i = 0; (i = text.english.find('%', i)) != std::string::npos; i += 2)
            asked += text.english[i + 1];
        const auto found = filled.find(text.key);
        // A text that isn't listed above must ask for nothing.
        EXPECT_EQ(asked, found == filled.end() ? "" : found->second) << text.key;
        seen += found != filled.end();
    }
    // Fails if a listed key has left the table. No key can count twice, as readTexts refuses
    // duplicates.
    EXPECT_EQ(seen, filled.size());
}

}  // namespace
