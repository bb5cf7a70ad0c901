#include "practice/pages/Pages.h"

namespace practice {

namespace {

struct Text {
    const char* path;
    Words title, body;
};

constexpr Text rules[]{
    {"/luatchoi/rule/binh_rule.html",
     {"Mậu Binh", "Mau Binh"},
     {"Mỗi người xếp 13 lá thành ba chi: 5, 5 và 3 lá. Chi trước không được yếu hơn chi sau, nếu không là "
      "binh lủng. Các chi được so lần lượt với từng người.",
      "Everybody arranges 13 cards in three rows of 5, 5 and 3. No row may be weaker than the one after it, "
      "or the hand is foul. The rows are compared with each player's in turn."}},
    {"/luatchoi/lieng.html",
     {"Liêng", "Lieng"},
     {"Mỗi người nhận 3 lá rồi lần lượt tố, theo hoặc úp bỏ. Từ mạnh đến yếu: sáp, liêng, ảnh, rồi tính "
      "điểm.",
      "Everybody gets 3 cards, then raises, calls or folds in turn. From strong to weak: three of a kind, a "
      "run, three faces, then points."}},
    {"/luatchoi/rule/sam_rule.html",
     {"Sâm", "Sam Loc"},
     {"Mỗi người nhận 10 lá. Chặn bài trước bằng bộ cùng loại và lớn hơn, không so chất. Ai hết bài trước "
      "thì thắng; ai báo Sâm phải đánh hết mà không bị chặn.",
      "Everybody gets 10 cards. Beat a play with a higher one of the same kind; suits don't count. The first "
      "without cards wins; who calls sam must play out unbeaten."}},
    {"/luatchoi/rule/xito_rule.html",
     {"Xì Tố", "Xi To"},
     {"Bài được chia dần đến 5 lá, sau mỗi lần chia là một vòng tố. Ai còn lại một mình, hoặc có bài mạnh "
      "nhất khi lật bài, thì thắng.",
      "Up to 5 cards are dealt, with a round of betting after each deal. The last one left wins, or the best "
      "hand at the showdown."}},
    {"/luatchoi/rule/tala_rule.html",
     {"Phỏm", "Phom"},
     {"Ăn hoặc bốc một lá rồi đánh một lá, để ghép phỏm: từ ba lá cùng số, hoặc liền nhau cùng chất. Sau bốn "
      "vòng thì hạ bài; ai ù hoặc còn ít điểm nhất thì thắng.",
      "Take or draw a card and discard one, to make melds: three or more of a rank, or a run in one suit. "
      "After four rounds all lay down; who has melded everything, or has the fewest points left, wins."}},
    {"/luatchoi/rule/chan_rule.html",
     {"Chắn", "Chan"},
     {"Ghép bài thành chắn (hai quân giống hệt nhau) và cạ (cùng số, khác chất). Ai tròn bài với ít nhất sáu "
      "chắn thì ù, rồi xướng cước.",
      "Pair your cards into chan (two identical cards) and ca (same number, other suit). Who pairs them all "
      "with at least six chan wins, and declares what the hand is worth."}},
    {"/luatchoi/rule/xoso_rule.html",
     {"Xổ số", "Lottery"},
     {"Chọn số và đặt Gold trước giờ quay. Số trúng được trả thưởng khi có kết quả.",
      "Choose a number and stake Gold before the draw. A winning number is paid when the result is out."}},
    {"/luatchoi/rule/bongda_rule.html",
     {"Bóng đá", "Football"},
     {"Chọn trận, chọn cửa và đặt Gold. Cược thắng được trả theo tỷ lệ khi trận đấu kết thúc.",
      "Choose a match and an outcome, and stake Gold. A winning bet is paid at its odds when the match "
      "ends."}},
    {"/luatchoi/dieukhoan.html",
     {"Điều khoản", "Terms"},
     {"Đây là phòng tập. Gold ở đây chỉ để chơi thử, không đổi được ra tiền và mất đi khi phòng tập đóng.",
      "This is a practice room. Its Gold is only for play, can't be changed into money, and is gone when the "
      "room closes."}},
};

constexpr struct {
    const char* time;
    Text text;
} posts[]{
    {"2026-03-02 09:00:00",
     {"/tintuc/2.html",
      {"Vòng quay may mắn chờ bạn ở lần đăng nhập đầu tiên",
       "The lucky wheel waits for you at your first log-in"},
      {"Mỗi tài khoản được một lượt quay. Thưởng bạn bè và thưởng online được cộng thêm.",
       "Every account has one spin. The friends bonus and the daily bonus come on top."}}},
    {"2026-03-01 08:00:00",
     {"/tintuc/1.html",
      {"Phòng tập mở cửa", "The practice room is open"},
      {"Đăng nhập bằng tên và mật khẩu bất kỳ, chọn một trò chơi và ngồi vào bàn.",
       "Log in with any name and password, choose a game and sit down at a table."}}},
};

void publish(Site& site, const Text& text) {
    site.serve(site.places.pagesHost + text.path,
               article(site.lobby.say(text.title), "<p>" + std::string(site.lobby.say(text.body)) + "</p>"));
}

}  // namespace

void enterReadingPages(Site& site) {
    for (const Text& text : rules) publish(site, text);

    const std::string& host = site.places.pagesHost;
    const std::string bareHost = host.substr(host.find("//") + 2);  // links have no scheme
    std::vector<json::Object> list;
    for (const auto& [time, text] : posts) {
        publish(site, text);
        list.push_back({{"id", std::to_string(list.size() + 1)},
                        {"title", site.lobby.say(text.title)},
                        {"time", time},
                        {"link", bareHost + text.path}});
    }
    const std::string news = host + "/tintuc.json";
    site.updateInformation.add("url_news", news);
    site.serve(news, {json::Object::Part(list).text()});
}

}  // namespace practice
