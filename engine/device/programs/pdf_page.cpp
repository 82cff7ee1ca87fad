// Reads PDF files for the app:
//     pdf_page sizes FILE                              a line with width and height for each page, in points
//     pdf_page draw FILE PAGE WIDTH HEIGHT PICTURE     one page, counted from 0, as PNG
#include <QGuiApplication>
#include <QPainter>
#include <QPdfDocument>
#include <clocale>
#include <cstdio>
#include <cstdlib>

static int PrintSizes(const QPdfDocument& document)
{
    for (int page = 0; page < document.pageCount(); ++page) {
        const QSizeF size = document.pagePointSize(page);
        std::printf("%g %g\n", size.width(), size.height());
    }
    return document.pageCount() > 0 ? 0 : 1;
}

static int Draw(QPdfDocument& document, const QStringList& words)
{
    const int page = words[3].toInt();
    const QSize size(words[4].toInt(), words[5].toInt());
    if (page < 0 || page >= document.pageCount() || size.isEmpty())
        return 1;
    QImage picture(size, QImage::Format_RGB888);
    picture.fill(Qt::white);
    QPainter(&picture).drawImage(0, 0, document.render(page, size));
    return picture.save(words[6], "PNG") ? 0 : 1;
}

int main(int count, char** words)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QGuiApplication app(count, words);
    std::setlocale(LC_NUMERIC, "C"); // in the user's language, 1.5 might be printed as "1,5"
    const QStringList arguments = app.arguments();
    QPdfDocument document;
    int status = 1;
    if (arguments.size() > 2 && document.load(arguments[2]) == QPdfDocument::Error::None)
        status = arguments[1] == "draw" && arguments.size() == 7 ? Draw(document, arguments) : PrintSizes(document);
    std::fflush(stdout);
    std::_Exit(status); // tidying up takes longer than the work
}
